namespace Brelta.Server;

public sealed record ClanJoinRequested(Clan Clan, string UserId);

/// <summary>Just before somebody is out, by their own will or not.</summary>
public sealed record ClanMemberLeaving(Clan Clan, Account Member);

public sealed record ClanDeleted(Clan Clan);

public sealed record DonationRequested(DonationRequest Request);
