/*
 * Shows the invite ladder and claims its steps through AllData. SetData fetches the player's
 * record and progress, shows the code and builds the rows; CatchUp fetches again and rebuilds only
 * if a row's status has gone stale. Both rely on playerInfo, which FetchProgress sets, so a fetch
 * has to come before the rows. A successful claim hands over to RewardPopup and closes this popup.
 */
namespace Brelta.Client;

/// <summary>The player's own code, and a step with a reward for each friend who has entered it.</summary>
public sealed class InviteRewardPopup : Popup
{
    /// <summary>
    /// Coins on each step that is added when the player has invited more friends than the table has
    /// rows.
    /// </summary>
    const int CoinsBeyondTable = 10;

    readonly AllData allData = ServiceLocator.Get<AllData>();
    readonly IDHolder idHolder = new();
    readonly RewardPath scrollRect = new(940);
    PlayerInfo? playerInfo;
    bool isClaiming;

    public InviteRewardPopup()
    {
        // Reads playerInfo at the press, not now, since it is still null while the popup is being
        // built.
        shareButton.Pressed = () => ShareText.ShareGameInvite(playerInfo?.invite_code);
        myInviterButton.Pressed = AskForInviter;
        var sheet = new Sheet("invite.title", Look.Teal, "love-letter")
        {
            Width = 1000,
            Children = [idHolder, new Row { Gap = 20, Children = [shareButton, myInviterButton] }, scrollRect],
        };
        closeButton = sheet.AddCloseButton();
        Body = sheet;
    }

    public Button shareButton { get; } = new("invite.share", Tone.Green, "envelope-new") { Grow = 1 };
    public Button myInviterButton { get; } = new("invite.my_inviter", Tone.Blue, "handshake") { Grow = 1 };

    /// <param name="inviteCount">The step to glide to, from 0; below that, the step of the latest friend.</param>
    public void SetData(int inviteCount) => Run(async () =>
    {
        await FetchProgress(forceFetch: false);
        if (playerInfo is not { } player)
            return;
        idHolder.Initialize(player.invite_code, showCopy: true);
        RefreshInvieButton(forceFetch: false);
        // Steps count from 0, so with 3 friends the latest one's step is 2. Without friends the
        // result is held at 0.
        await Initialize(player, inviteCount >= 0 ? inviteCount : Math.Max(0, player.numberOfPlayersInvited - 1));
    });

    protected override async Task CatchUp()
    {
        await FetchProgress(forceFetch: false);
        RefreshInvieButton(forceFetch: false);
        // Rows are matched by their position among the items alone; the separators between them
        // don't count. The null target keeps the ladder from gliding away under the player.
        if (playerInfo is { } player && FindAll<InviteRewardItem>().Index().Any(row => row.Item.Status != StatusOf(row.Index, player)))
            await Initialize(player, targetInviteIndex: null);
    }

    /// <summary>
    /// The index counts from 0 but the claimed keys from 1. With 3 friends and "1" claimed, index 0
    /// is Recieved, 1 and 2 are Ready, and 3 is Disable. Claimed is tested first, else a claimed
    /// step would be offered again.
    /// </summary>
    static InviteRewardItemStatus StatusOf(int index, PlayerInfo player) =>
        player.claimedPlayerRewards?.GetValueOrDefault($"{index + 1}") == true ? InviteRewardItemStatus.Recieved
        : index < player.numberOfPlayersInvited ? InviteRewardItemStatus.Ready
        : InviteRewardItemStatus.Disable;

    public void RefreshInvieButton(bool forceFetch) => Run(async () =>
    {
        if (forceFetch)
            await FetchProgress(forceFetch: true);
        myInviterButton.Refused = playerInfo is { haveRecievedInviterGift: true };
        myInviterButton.Icon!.Picture = Host.Content.Picture(myInviterButton.Refused ? "check" : "handshake");
    });

    async Task FetchProgress(bool forceFetch)
    {
        // The record comes first, because GetInviteRewardProgress writes its counts into it and
        // would have nowhere to put them without one. playerInfo is read last, to see both.
        await Await(allData.GetThisPlayerData(forceFetch, showLoading: !forceFetch));
        await Await(allData.GetInviteRewardProgress(showLoading: false));
        playerInfo = allData.thisPlayer;
    }

    /// <param name="targetInviteIndex">The step to glide to, if any.</param>
    async Task Initialize(PlayerInfo player, int? targetInviteIndex)
    {
        // The keys must be whole numbers, or int.Parse throws.
        List<(int Key, RewardAndCosts Reward)> steps = [.. (await Await(allData.FetchInviteRewardData())).Select(step => (int.Parse(step.Key), step.Value))];
        // FetchInviteRewardData gives an empty table, not null, when it can't be had.
        if (steps.Count == 0)
        {
            scrollRect.ShowConnectionLost();
            return;
        }

        // Gives each friend a step: a table of 5 rows and 7 friends adds keys 6 and 7.
        while (steps.Count < player.numberOfPlayersInvited)
            steps.Add((steps.Count + 1, new() { coinCount = CoinsBeyondTable }));

        List<Node> rows = [];
        Node? targetItem = null;
        foreach (var (index, (key, reward)) in steps.Index())
        {
            var status = StatusOf(index, player);
            if (index > 0)
                rows.Add(new InviteSeprator(status));
            // The key is what gets claimed from the server; index + 1 is the place on the ladder,
            // for the caption and the log.
            var row = new InviteRewardItem(status, index + 1, () => Claim(key, index + 1, reward));
            await row.Show(allData, reward);
            rows.Add(row);
            targetItem = index == targetInviteIndex ? row : targetItem;
        }

        // Swapped in only when each row has its picture, so the old ladder stays up meanwhile.
        scrollRect.ReplaceSteps(rows);
        if (targetItem is not null)
            scrollRect.ScrollToTargetSmooth(targetItem, beyond: 0.5f);
    }

    void AskForInviter()
    {
        if (playerInfo is { haveRecievedInviterGift: true })
            TextCautionNotif.instance?.ShowError(ServiceLocator.Get<StaticData>().playerUserIdAlreadyEnteredMessage);
        else
            ClientCoordinator.Instance?.OpenPopup<InsertCodePopup_Inviter>();
    }

    /// <summary>Goes on without the ladder. One step at a time: a second would take the first one's place in the chest.</summary>
    async Task Claim(int key, int invites, RewardAndCosts reward)
    {
        if (isClaiming)
            return;
        isClaiming = true;
        // Taken before the claim, which refreshes the player's record; later it would already hold
        // the reward.
        var before = allData.CapturePlayerEconomySnapshot();
        if (!await allData.RecieveInviteRewards(key, showLoading: false))
        {
            Toast.Error("invite.couldn_t_claim_invite_reward");
            // Released only on failure, to allow another try. After a success the popup closes
            // with the flag still set.
            isClaiming = false;
            return;
        }
        await allData.ForceGetInventory(showLoading: false);
        await RewardPopup.Show(reward, "levelup", before, () =>
        {
            if (RewardLog.Best(reward, "inviteReward"))
                AnalyticsManager.Instance?.LogGetFriendInviteReward(invites);
        });
        ClientCoordinator.Shown<HomePanel>()?.UpdateInviteButton(forceFetch: true);
        ClosePopup();
    }
}
