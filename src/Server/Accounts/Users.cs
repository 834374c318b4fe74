/*
 * Shows and edits the caller's own account, and looks up others by id or username. Credentials
 * appear only in Own; the others are shown through ToUser, or by their inventory alone. The time a
 * player was last online is written both on the client's call and when a socket closes.
 */
using System.Text;

namespace Brelta.Server;

/// <summary>The own account, and what can be seen of the others.</summary>
sealed class Users : Feature
{
    const int MaxNameLength = 255;

    [Route("GET /v2/account")]
    static object Own(Request request)
    {
        var credentials = request.Account.Credentials;
        return new
        {
            user = request.Account.ToUser(),
            wallet = "{}",
            email = credentials.Email,
            devices = credentials.DeviceId is { } id ? new[] { new { id } } : null,
            custom_id = credentials.CustomId,
        };
    }

    [Route("PUT /v2/account")]
    void Update(Request request)
    {
        var player = request.Account.Player;
        var stored = request.Account.Stored;
        // The present username sent again is skipped, since the lookup below would find the
        // caller's own account and call the name taken.
        if (request.TextOrNull("username") is { } username && username != player.username)
        {
            CheckUsername(username);
            if (Accounts.WithUsername(username) is not null)
                throw ApiError.Invalid("rpc error: code = AlreadyExists desc = Username is already in use.");
            player.username = username;
        }

        // A field that is missing keeps its old value. Control characters in a name are dropped,
        // not refused.
        player.playerName = Field("display_name") is { } name ? string.Concat(name.Where(letter => !TextRules.IsControl(letter))) : player.playerName;
        stored.avatarUrl = Field("avatar_url") ?? stored.avatarUrl;
        stored.langTag = Field("lang_tag") ?? stored.langTag;

        // The length counts UTF-16 units: 255 pass and 256 fail. A missing field comes back as
        // null, which the callers above take as "leave it".
        string? Field(string key) => request.TextOrNull(key) is { Length: > MaxNameLength }
            ? throw ApiError.Internal("Error while trying to update account.")
            : request.TextOrNull(key);
    }

    /// <summary>
    /// Logins uses this too, for the names of new accounts. It checks the form only; whether a name
    /// is free is for the caller to ask.
    /// </summary>
    public static void CheckUsername(string username)
    {
        if (Encoding.UTF8.GetByteCount(username) is < 1 or > 128 || username.Any(char.IsControl))
            throw ApiError.Invalid("Username invalid, must be 1-128 bytes.");
    }

    [Route("GET /v2/user")]
    object Others(Request request)
    {
        // One malformed id refuses the whole request, while a well-formed id that belongs to
        // nobody is only left out of the answer.
        if (request.Queries("ids").FirstOrDefault(id => !ServerJson.IsUuid(id)) is { } invalid)
            throw ApiError.Invalid($"ID '{invalid}' is not a valid system ID.");
        var found = request.Queries("ids").Select(Accounts.Find).Concat(request.Queries("usernames").Select(Accounts.WithUsername));
        // OfType drops the nulls of failed lookups, and Distinct keeps an account from appearing
        // twice when it is asked for by both id and username.
        return new { users = found.OfType<Account>().Distinct().Select(account => account.ToUser()).OrNull() };
    }

    [Call("update_last_online")]
    void UpdateLastOnline(Request request) => request.Account.Player.lastOnlineTime = UnixNow;

    /// <summary>
    /// Covers players whose connection ends without a last call to update_last_online.
    /// </summary>
    [On]
    void Left(SocketClosed closed) => Accounts[closed.Socket.UserId].Player.lastOnlineTime = UnixNow;

    /// <summary>
    /// The remaining time is worked out at each call: a ban until 1000 asked about at 940 has 60
    /// seconds left.
    /// </summary>
    [Call("get_my_ban_status")]
    object BanStatus(Request request) => request.Account is { IsBanned: true, Player: var player }
        ? new { success = true, banned = true, player.bannedUntil, remainingSeconds = player.bannedUntil - UnixNow, ban = new { reason = player.banReason } }
        : new { success = true, banned = false, bannedUntil = 0, remainingSeconds = 0 };

    [Call("get_inventory_for_user")]
    static Cosmetics OwnInventory(Request request) => request.Account.Inventory;

    [Call("get_inventory_for_user_by_payload")]
    Cosmetics InventoryOf(Request request) => Accounts.Find(request.Text("user_id"))?.Inventory ?? throw new Refusal("USER_NOT_FOUND");
}
