namespace Brelta.Server;

/// <summary>content/server/gifts.json</summary>
sealed record GiftTable(Goods coinAd, Goods gemAd, Goods follow, Goods inviterCode, Goods comeback, int daysAway, Goods emailLink, Goods phoneLink, Dictionary<string, Prize> codes);
