namespace Brelta.Server;

/// <summary>All clans and who is in them. To the protocol a clan is a group. This file keeps and finds them.</summary>
public sealed partial class Clans : Feature
{
    public override Schema Tables => new("clans", """
        CREATE TABLE clans (id TEXT PRIMARY KEY, name_key TEXT NOT NULL UNIQUE, json TEXT NOT NULL);
        CREATE TABLE clan_members (number INTEGER PRIMARY KEY AUTOINCREMENT, clan_id TEXT NOT NULL, user_id TEXT NOT NULL, role INTEGER NOT NULL, UNIQUE (clan_id, user_id));
        CREATE INDEX clan_members_user ON clan_members (user_id);
        """);

    Channels Channels => Get<Channels>();

    public Clan? Find(string? clanId) => Db.One<Clan>($"SELECT json FROM clans WHERE id = {clanId}");

    /// <summary>The clan of a player; null also for somebody who has only asked.</summary>
    public Clan? Of(string? userId) => Find(MembershipOf(userId)?.ClanId);

    public ClanMember? MembershipOf(string? userId) => EntriesOf(userId).Find(entry => entry.Role != ClanRole.Applicant);

    /// <summary>By role, and within a role whoever has been there longest first. Without applicants.</summary>
    public List<ClanMember> MembersOf(string clanId) => EntriesIn(clanId).FindAll(entry => entry.Role != ClanRole.Applicant);

    public List<ClanMember> ApplicantsOf(string clanId) => EntriesIn(clanId).FindAll(entry => entry.Role == ClanRole.Applicant);

    public ClanRole? RoleOf(string userId, string? clanId) => EntriesOf(userId).Find(entry => entry.ClanId == clanId)?.Role;

    public bool IsMember(string userId, string? clanId) => RoleOf(userId, clanId) is < ClanRole.Applicant;

    public void Save(Clan clan)
    {
        clan.updatedAt = UnixNow;
        Db.Run($"INSERT INTO clans VALUES ({clan.id}, {KeyOf(clan.name)}, {clan}) ON CONFLICT (id) DO UPDATE SET name_key = excluded.name_key, json = excluded.json");
    }

    /// <summary>Names that differ only in their case are one name.</summary>
    static string KeyOf(string name) => name.ToLowerInvariant();

    List<ClanMember> EntriesIn(string clanId) => Entries($"SELECT clan_id, user_id, role FROM clan_members WHERE clan_id = {clanId} ORDER BY role, number");

    List<ClanMember> EntriesOf(string? userId) => Entries($"SELECT clan_id, user_id, role FROM clan_members WHERE user_id = {userId} ORDER BY role, number");

    List<ClanMember> Entries(FormattableString query) => Db.List(query, row => new ClanMember(row.Text(0), row.Text(1), (ClanRole)row.Int(2)));

    /// <summary>The clan, for a caller who has at least that role in it.</summary>
    Clan RunBy(Request request, string clanId, ClanRole role, ApiError? otherwise = null) => RoleOf(request.UserId, clanId) <= role
        ? Find(clanId)!
        : throw otherwise ?? ApiError.NotFound("Group not found or permission denied.");
}
