/*
 * Keeps the donation requests in the clan's chat, the badge and the pin up to date, and plays what
 * follows giving and collecting. Single requests come in through ApplyDonationChatMessage, which
 * changes a bubble or adds one; the state of the whole hub comes in through ShowDonations.
 * SyncDonationTopBarProgress moves gems and XP in the top bar, and a level reached on the way
 * leads to the LevelupPopup. The bubbles are found in gameChatMessages, and the owned counts rest
 * on the inventory kept in allData.
 */
using System.Numerics;

namespace Brelta.Client;

// The requests among the messages, the panel to make one, and what is shown after giving and collecting.
public sealed partial class ChatGroupPopup
{
    const double LevelUpSeconds = 1;

    public readonly Button donationButton = new("donation.request_button", Tone.Gold, "heart-gift", ButtonSize.Small) { Height = 104 };
    public readonly ChatDonationPopup chatDonationPopup;
    public readonly Badge donationBadge = new() { Active = false };
    public readonly DonationDropRewardHolder donationXpDropHolder = new(), donationTicketDropHolder = new();

    IEnumerable<ChatMessageDonation> DonationBubbles => gameChatMessages.OfType<ChatMessageDonation>();

    void AddDonationWidgets()
    {
        donationButton.Pressed = OpenDonationPanel;
        donationButton.Add(donationBadge);
        Add(donationXpDropHolder, donationTicketDropHolder);
    }

    protected override ChatMessage MakeDonationBubble() => new ChatMessageDonation();

    void OpenDonationPanel()
    {
        // True means that donations are blocked, and the panel stays closed.
        if (!allData.TryBlockDonationIfInactive())
            chatDonationPopup.OnOpen();
    }

    /// <summary>A new request arrives like any message. One that is there changes or goes in its place, without a sound.</summary>
    public void ApplyDonationChatMessage(ChatMessageDto? message)
    {
        if (message is null)
            return;
        // Both flags are set whatever the message says, so that it is handled as a clan's donation
        // from here on.
        message.IsGroupMessage = message.isDonationMessage = true;
        // False means that no bubble took the message, and only then is it presented as new. The
        // pin is refreshed in both cases.
        if (!TryRefreshDonationMessage(message))
            PresentNewMessage(message);
        RefreshDonationPinFromMessage(message);
    }

    public void SetDonationBadge(int count) => donationBadge.ShowCount(count);

    public async Task RefreshDonationHubQuietAsync()
    {
        // An open panel refreshes itself; otherwise the hub is fetched just for the badge, the pin
        // and the bubbles.
        await (chatDonationPopup.Active ? chatDonationPopup.RefreshAsync() : RefreshDonationBadgeAndPinAsync());
        RefreshAllDonationOwnedCounts();
    }

    async Task RefreshDonationBadgeAndPinAsync()
    {
        if (GetClanId != "")
            ShowDonations(await Await(allData.GetDonationHub(GetClanId)));
    }

    void ShowDonations(DonationHubDto hub)
    {
        // Has to come before the bubbles are redrawn, or they would show the old owned counts. It
        // is applied even when success is false; only the badge then keeps its last number.
        allData.ApplyDonationInventorySnapshot(hub.inventory);
        if (hub.success)
            SetDonationBadge(hub.unseenDonateActivity);
        RefreshDonationPinFromHub(hub);
        RefreshAllDonationOwnedCounts();
    }

    /// <summary>
    /// Redrawing may change the height of bubbles, so it runs inside the helper that keeps the
    /// scroll position.
    /// </summary>
    public void RefreshAllDonationOwnedCounts() => RebuildLayoutPreserveScroll(() =>
    {
        foreach (var bubble in DonationBubbles)
            bubble.RefreshVisuals();
    });

    public void SyncDonationTopBarProgress(PlayerInfo? before, PlayerInfo? after, DonationActionResultDto result, bool playGemSpend, Vector2? flyFrom)
    {
        if (before is null || after is null)
            return;
        // The gem count runs only if gems really fell: from 50 to 45 it starts at 50, while an
        // equal or higher amount is set at once.
        var gemsRun = playGemSpend && after.gem < before.gem;
        if (gemsRun)
            topBarDataElements.ApplyGemSpendAnimation(after, before.gem);
        else
            topBarDataElements.SetCurrencies(after);
        // Without XP there is no drop to wait for, so the bar takes its final state directly.
        if (result.xpGranted < 1)
        {
            topBarDataElements.SetXpProgress(after);
            return;
        }

        var progress = XpProgress.Of(before, after, result);
        // The state in which the top bar ends: level and XP come from the progress, coins and gems
        // from the player afterwards. The bar moves only when the drop has landed, and a running
        // gem count is passed on as preserveGemLabel so that the XP animation leaves it alone.
        var reached = new PlayerInfo { level = progress.toLevel, xp = progress.toXp, levelUpThreshold = progress.toMaxXp, coin = after.coin, gem = after.gem };
        donationXpDropHolder.PlayXp(progress, flyFrom,
            onLanded: () => topBarDataElements.AnimateXpChange(progress.fromXp, progress.fromMaxXp, progress.fromLevel, reached, preserveGemLabel: gemsRun),
            onLevelUp: level => Run(() => OpenDonationLevelUpPopupAsync(level)));
    }

    public void PlayDonationTicketDrop(DonationAssetType type, int fromCount, int toCount, Vector2? flyFrom) =>
        donationTicketDropHolder.Play(DonationAssetTypeUtil.SpriteOf(type), fromCount, toCount, flyFrom, RefreshAllDonationOwnedCounts);

    async Task OpenDonationLevelUpPopupAsync(int newLevel)
    {
        // Acknowledged first, so that the home panel doesn't play the same progress again. If the
        // popup can't be opened, the level is handed to LevelUpChecker instead of being lost.
        HomePanel.AcknowledgeXpProgressAlreadyShown(thisPlayer);
        if (ClientCoordinator.Instance is not { } coordinator || await coordinator.OpenPopup<LevelupPopup>() is not { } popup)
        {
            LevelUpChecker.ScheduleLevelUpPopup(newLevel);
            return;
        }

        popup.SetData(newLevel);
        // Closes the popup without a press, after LevelUpSeconds on the real clock.
        Host.After(LevelUpSeconds, popup.CloseAfterShowingTrail, ClockKind.Real, owner: popup);
    }
}
