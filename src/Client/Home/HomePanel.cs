namespace Brelta.Client;

/// <summary>The home screen of a connected player.</summary>
public partial class HomePanel : Panel
{
    public override bool IsHome => true;

    public override void OnOpen()
    {
        base.OnOpen();
        if (LevelUpChecker.HasPendingLevelUpPopup())
            LevelUpChecker.Instance?.StartCheking();
    }

    /// <summary>The player may look for an online match again.</summary>
    public static void NotifyOnlineMatchmakingFlowEnded() { }

    public Task UpdateFreeGifts() => Task.CompletedTask;
}
