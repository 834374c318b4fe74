namespace Brelta.Server;

/// <summary>For some hours a match pays twice its coins and cups. Nobody sells one here: they come with other rewards.</summary>
public sealed class Boosters : Feature
{
    const int SecondsInHour = 3600;

    /// <summary>Starts a booster. One that still runs gets the time on top.</summary>
    public void Start(Account account, int type)
    {
        var player = account.Player;
        if (!account.HasBooster)
        {
            player.boosterActivatedAt = UnixNow;
            player.boosterDuration = 0;
        }
        player.booster = true;
        player.boosterType = type;
        player.boosterDuration += Content.Read<Dictionary<string, StorePack>>("boosters").Values.First(pack => pack.boosterType == type).durationHours * SecondsInHour;
        var id = account.Id;
        Server.At(DateTimeOffset.FromUnixTimeSeconds(player.boosterActivatedAt + player.boosterDuration), () => Expire(Accounts[id]));
    }

    [Call("get_shop_items", "category", "booster")]
    string Packs() => Content.Text<Dictionary<string, StorePack>>("boosters");

    [Call("get_booster_status")]
    object Status(Request request)
    {
        Expire(request.Account);
        var player = request.Account.Player;
        return new
        {
            success = true,
            boosterStatus = new { active = player.booster, player.boosterType, activatedAt = player.boosterActivatedAt, duration = player.boosterDuration, remainingTime = SecondsLeft(player) },
        };
    }

    /// <summary>Ends a booster whose time is over at the login, since its timer does not outlive the server.</summary>
    [On]
    static void Returned(LoggedIn login) => Expire(login.Account);

    long SecondsLeft(PlayerRecord player) => Math.Max(0, player.boosterActivatedAt + player.boosterDuration - UnixNow);

    static void Expire(Account account)
    {
        if (account is { HasBooster: false, Player: var player })
        {
            player.booster = false;
            player.boosterType = 0;
            player.boosterActivatedAt = 0;
            player.boosterDuration = 0;
        }
    }
}
