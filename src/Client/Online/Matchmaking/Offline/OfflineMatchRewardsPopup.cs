namespace Brelta.Client;

/// <summary>What the player won with a match that ended while they were away.</summary>
public sealed class OfflineMatchRewardsPopup : Popup
{
    readonly TextPrefab rankTitleText = new(fontSize: Look.Title) { Weight = Weight.Bold, Align = TextAlign.Center };
    readonly TextPrefab statusMessageText = new() { Wrap = true, Align = TextAlign.Center, Color = Look.SoftInk };
    readonly RewardTile coinRow = new("coin", "offline.coins");
    readonly RewardTile cupRow = new("trophy", "offline.cups");
    readonly RewardTile groupCupRow = new("shield", "offline.clan_cups");
    readonly RewardTile xpRow = new("glowing-star", "offline.experience");
    readonly Button confirmButton = new("home.ok", Tone.Green);

    Action? onDismiss;

    public OfflineMatchRewardsPopup()
    {
        cantBeOpenWithOthers = true;
        closeButton = confirmButton;
        Body = new Sheet("offline.rewards_title", Look.Blue, "gift")
        {
            Width = 880,
            Children = [rankTitleText, statusMessageText, new Row { Gap = 16, Children = [coinRow, cupRow, groupCupRow, xpRow] }, confirmButton],
        };
    }

    internal override bool OutlivesBreak(bool isSamePlayer) => isSamePlayer;

    /// <param name="dismissed">Called once, however the popup goes; at once when there is nothing to show.</param>
    public void SetData(OfflineMatchRewardsNotificationDto? notice, Action? dismissed, string? statusMessage = null)
    {
        onDismiss = dismissed;
        ApplyStatusMessage(statusMessage);
        if (notice is null)
        {
            InvokeDismiss();
            return;
        }

        ApplyRankTitle(notice.rank);
        SetRewardRow(coinRow, notice.coins);
        SetRewardRow(cupRow, notice.cups);
        // The clan gains what its member gains.
        SetRewardRow(groupCupRow, ServiceLocator.Get<AllData>().GetCurrentGroup is null ? 0 : notice.cups);
        SetRewardRow(xpRow, notice.xp);
    }

    void ApplyStatusMessage(string? message)
    {
        statusMessageText.Active = !string.IsNullOrWhiteSpace(message);
        statusMessageText.SetText(message);
    }

    void ApplyRankTitle(int rank)
    {
        rankTitleText.Active = rank >= 1;
        var order = ServiceLocator.Get<StaticData>().persianNumericOrder.GetValueOrDefault(rank);
        rankTitleText.SetText(order is null ? LocalizationManager.GetFormatted("offline.rank_number", rank) : LocalizationManager.GetFormatted("offline.rank", order));
    }

    public override void ClosePopup()
    {
        InvokeDismiss();
        base.ClosePopup();
    }

    /// <summary>Tells whoever waits that the popup has gone, also when it was closed with all the others.</summary>
    public override void OnClose() => InvokeDismiss();

    void InvokeDismiss()
    {
        var dismissed = onDismiss;
        onDismiss = null;
        dismissed?.Invoke();
    }

    /// <summary>What the match didn't change is hidden.</summary>
    static void SetRewardRow(RewardTile tile, int change) => (tile.Active, tile.Value) = (change != 0, change);
}
