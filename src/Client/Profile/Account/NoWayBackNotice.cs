namespace Brelta.Client;

/// <summary>
/// Stands before a way to another account, as long as the present one has neither phone nor e-mail: nothing would lead back to it. Nobody
/// misses one in which no online match was played.
/// </summary>
public sealed class NoWayBackNotice : TextPrefab
{
    static NakamaConnection Connection => ServiceLocator.Get<NakamaConnection>();

    public NoWayBackNotice()
    {
        Wrap = true;
        Align = TextAlign.Center;
        Weight = Weight.Bold;
        Color = Look.DarkRed;
        Say();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Run(async () =>
        {
            await Await(Connection.SyncLocalPhoneFromAccountAsync());
            Say();
        });
    }

    /// <summary>Names only what can be registered here.</summary>
    void Say()
    {
        var data = ServiceLocator.Get<AllData>();
        var info = data.GetCachedGameInfo();
        var key = (info is { link_phone_available: true } && !LocalizationManager.IsForeign, info is { link_email_available: true }) switch
        {
            (true, true) => "account.register_first",
            (true, false) => "account.register_phone_first",
            (false, true) => "account.register_email_first",
            _ => null,
        };
        SetLocalizedText(key);
        Active = key is not null && data.thisPlayer is { gamesPlayed: > 0 } && Connection is { AccountPhone: null, AccountHasEmail: false };
    }
}
