namespace Brelta.Client;

/// <summary>What a clan has achieved: this month's cups and donations, and the trophies of earlier months.</summary>
public sealed class GroupMonthBoard : Row
{
    public readonly Counter cupsOfThisMonthText = Figure(), monthlyDonationsTotalText = Figure();

    readonly TrophyHolder goldTrophy = new(TrophyHolder.GoldKey, 56), silverTrophy = new(TrophyHolder.SilverKey, 56), bronzeTrophy = new(TrophyHolder.BronzeKey, 56);

    public GroupMonthBoard()
    {
        Gap = 14;
        Across = Align.Fill;
        Add(Tile("clan.cups_this_month", 1, new Image("trophy") { Width = 56, Height = 56 }, cupsOfThisMonthText),
            Tile("clan.trophies", 1.25f, goldTrophy, silverTrophy, bronzeTrophy),
            Tile("donation.monthly_count_label", 1.1f, new Image("gift") { Width = 52, Height = 52 }, monthlyDonationsTotalText));
    }

    /// <summary>What the server can't tell stays as it was, and at first unwritten.</summary>
    /// <param name="cups">Null when it can't tell them. The clan's own record knows its trophies, too.</param>
    public void Show(ClanGroup clan, ClanCupsOfMonthResponse? cups, ClanDonationStatsDto donations)
    {
        if (cups is not null)
            cupsOfThisMonthText.Value = cups.clan_total_cups_this_month;
        if (donations.success || donations.monthlyDonationsTotal > 0)
            monthlyDonationsTotalText.Value = donations.monthlyDonationsTotal;
        var trophies = cups is null ? ClanGroupTrophyUtil.ReadTrophyCountsFromGroup(clan) : cups.trophies ?? new();
        if (cups is null && !ClanGroupTrophyUtil.AnyTrophies(trophies))
            return;
        goldTrophy.Initialize(trophies.gold);
        silverTrophy.Initialize(trophies.silver);
        bronzeTrophy.Initialize(trophies.bronze);
    }

    static Counter Figure() => new() { Weight = Weight.Bold, Color = Look.Price };

    static Card Tile(string key, float share, params Node[] parts)
    {
        var caption = new TextPrefab(key, Look.Small) { Color = Look.SoftInk, Align = TextAlign.Center, MaxLines = 1, MinFontSize = 22 };
        var figures = new Row { Height = 64, Gap = 16, Along = Align.Center, Children = parts };
        return new(new Column { Children = [figures, caption] }) { Grow = share, Radius = Look.RowRadius, Padding = new Edges(10, 14) };
    }
}
