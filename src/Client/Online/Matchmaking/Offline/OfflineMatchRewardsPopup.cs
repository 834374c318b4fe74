using System.Globalization;

namespace Brelta.Client;

/// <summary>What the player won with a match that ended while they were away.</summary>
public sealed class OfflineMatchRewardsPopup : Popup
{
    readonly TextPrefab rankTitleText = new(fontSize: Look.Title) { Weight = Weight.Bold, Align = TextAlign.Center };
    readonly TextPrefab statusMessageText = new() { Wrap = true, Align = TextAlign.Center, Color = Look.SoftInk };
    readonly RewardRow coinRow = new("coin", "offline.coins");
    readonly RewardRow cupRow = new("trophy", "offline.cups");
    readonly RewardRow groupCupRow = new("shield", "offline.clan_cups");
    readonly RewardRow xpRow = new("glowing-star", "offline.experience");
    readonly Button confirmButton = new("home.ok", Tone.Green);

    Action? onDismiss;

    public OfflineMatchRewardsPopup()
    {
        closeButton = confirmButton;
        Body = new Sheet("offline.rewards_title", Look.Blue, "gift")
        {
            Width = 880,
            Children = [rankTitleText, statusMessageText, coinRow, cupRow, groupCupRow, xpRow, confirmButton],
        };
    }

    /// <param name="dismissed">Called once, however the popup goes; at once when there is nothing to show.</param>
    public void SetData(OfflineMatchRewardsNotificationDto? notice, Action? dismissed, string? statusMessage = null)
    {
        onDismiss = dismissed;
        statusMessageText.Active = !string.IsNullOrWhiteSpace(statusMessage);
        statusMessageText.SetText(statusMessage);
        if (notice is null)
        {
            InvokeDismiss();
            return;
        }

        ApplyRankTitle(notice.rank);
        coinRow.Show(notice.coins);
        cupRow.Show(notice.cups);
        // The clan gains what its member gains.
        groupCupRow.Show(notice.cups);
        xpRow.Show(notice.xp);
    }

    void ApplyRankTitle(int rank)
    {
        rankTitleText.Active = rank >= 1;
        var order = ServiceLocator.TryGet<StaticData>(out var data) ? data.persianNumericOrder.GetValueOrDefault(rank) : null;
        rankTitleText.SetText(LocalizationManager.GetFormatted("offline.rank", order ?? rank.ToString(CultureInfo.InvariantCulture)));
    }

    public override void ClosePopup()
    {
        InvokeDismiss();
        base.ClosePopup();
    }

    void InvokeDismiss()
    {
        var dismissed = onDismiss;
        onDismiss = null;
        dismissed?.Invoke();
    }

    /// <summary>One kind of reward; hidden when the match didn't change it.</summary>
    sealed class RewardRow : RowCard
    {
        readonly TextPrefab amount;

        public RewardRow(string picture, string name)
            : this(new Image(picture) { Width = 72, Height = 72 }, new TextPrefab(name) { Grow = 1 }, new TextPrefab(fontSize: 46) { Weight = Weight.Bold }) { }

        RewardRow(Image picture, TextPrefab name, TextPrefab amount) : base(picture, name, amount) => this.amount = amount;

        public void Show(int delta)
        {
            Active = delta != 0;
            amount.SetText(delta.ToString("+0;-0", CultureInfo.InvariantCulture));
            amount.Color = delta < 0 ? Look.DarkRed : Look.DarkGreen;
        }
    }
}
