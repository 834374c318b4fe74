/*
 * Shows one grant at a time as a picture in turning light, a message and a button. The Set methods
 * all go through the private Show, which stores the kind, the texts and the callback to run on
 * closing. ShowReturnGrants chains several popups through that callback: closing one schedules the
 * next until the queue is empty. Kind also decides which badge on the home screen is refreshed,
 * once after filling in such a chain and again on closing.
 */
namespace Brelta.Client;

/// <summary>Announces what a match has brought for a side game, or the avatar of a finished collection.</summary>
public sealed class MinigameGrantPopup : Popup
{
    public enum GrantKind { PuzzlePieces, Dice, BuildingTessik, IranTourismStamp, CollectionAvatar }

    const float LightRotationSpeed = 60;
    /// <summary>
    /// In seconds, between the closing of one popup and the request for the next.
    /// </summary>
    const double PauseBetweenGrants = 0.2;

    public readonly TextPrefab messageText = new(fontSize: Look.Heading) { Weight = Weight.Bold, Align = TextAlign.Center, Wrap = true };

    readonly Image iconImage = new() { Place = Place.Center(270, 270) };
    readonly Rays lightTransform = new(Look.Gold) { Place = Place.Center(500, 500) };
    Action? onCloseAction;

    public MinigameGrantPopup()
    {
        closeButton = new Button("minigame.great", Tone.Green);
        var prize = new Node { Height = 460, Children = [lightTransform, iconImage] };
        Body = new Sheet("minigame.well_done", Look.Green) { Width = 820, Children = [prize, messageText, closeButton] };
        CloseOnPressBeside();
    }

    /// <summary>
    /// Before a Set method has run, this reads PuzzlePieces, the enum's first value.
    /// </summary>
    public GrantKind Kind { get; private set; }

    /// <summary>Announces what was won since the last time, each when the one before has been closed. It returns at once.</summary>
    public static void ShowReturnGrants(HomePanel home, Action? afterTheLast = null)
    {
        var (pieces, dice, tessik, tickets) = ServiceLocator.Get<AllData>().ConsumePendingReturnMinigameGrants();
        (int Count, Action<MinigameGrantPopup, Action> Fill)[] all =
        [
            (dice, (popup, next) => popup.SetDice(dice, next)),
            (pieces, (popup, next) => popup.SetPuzzlePieces(pieces, next)),
            (tessik, (popup, next) => popup.SetBuildingTessik(tessik, next)),
            (tickets, (popup, next) => popup.SetIranTourismStamp(tickets, next)),
        ];
        // Counts of zero are left out and the order above is kept: 2 dice, 0 pieces, 1 tessik and
        // 0 tickets give two popups, dice first.
        var waiting = new Queue<Action<MinigameGrantPopup, Action>>(all.Where(grant => grant.Count > 0).Select(grant => grant.Fill));
        ShowNext();

        // Runs once more after the last popup has closed, finds the queue empty and calls
        // afterTheLast. With nothing won, that happens on the first run.
        void ShowNext() => Run(async () =>
        {
            if (home.IsAlive() && waiting.Count == 0)
                afterTheLast?.Invoke();
            // The order of the checks matters: nothing is dequeued once the home panel is gone,
            // and no popup is requested for an empty queue. If the popup doesn't open, the chain
            // ends there, with its grant already dequeued and afterTheLast not called.
            if (!home.IsAlive() || !waiting.TryDequeue(out var fill) || await ClientCoordinator.Instance!.OpenPopup<MinigameGrantPopup>() is not { } popup)
                return;
            fill(popup, () => Host.After(PauseBetweenGrants, ShowNext, ClockKind.Real));
            // Must follow fill, which sets the Kind that picks the badge.
            popup.RefreshBadge(home);
        });
    }

    public void SetPuzzlePieces(int pieceCount, Action? onComplete = null) =>
        Show(GrantKind.PuzzlePieces, "minigame.got_puzzle_pieces", pieceCount, RewardItem.PuzzlePiece.Picture(), onComplete);

    public void SetDice(int diceCount, Action? onComplete = null) =>
        Show(GrantKind.Dice, "minigame.got_dice", diceCount, RewardItem.Dice.Picture(), onComplete);

    public void SetBuildingTessik(int tessikCount, Action? onComplete = null) =>
        Show(GrantKind.BuildingTessik, "minigame.got_tessiks", tessikCount, RewardItem.BuildingTessik.Picture(), onComplete);

    public void SetIranTourismStamp(int stampCount, Action? onComplete = null) =>
        Show(GrantKind.IranTourismStamp, "minigame.got_tickets", stampCount, RewardItem.IranTourismTicket.Picture(), onComplete);

    /// <summary>
    /// Without a picture the puzzle piece stands in, and without a title the message is formatted
    /// with an empty one.
    /// </summary>
    public void SetCollectionAvatar(Picture? avatarSprite, string? collectionTitle, Action? onComplete = null) =>
        Show(GrantKind.CollectionAvatar, "minigame.got_avatar", collectionTitle ?? "", avatarSprite ?? RewardItem.PuzzlePiece.Picture(), onComplete);

    /// <summary>
    /// Replaces the callback of an earlier call, so only the latest onComplete runs on closing.
    /// </summary>
    void Show(GrantKind kind, string key, object argument, Picture icon, Action? onComplete)
    {
        messageText.SetText(LocalizationManager.GetFormatted(key, argument));
        Kind = kind;
        iconImage.Picture = icon;
        onCloseAction = onComplete;
        iconImage.PunchScale(0.2f, 0.6, vibrato: 4);
    }

    void RefreshBadge(HomePanel home)
    {
        // An avatar has no badge, so nothing is refreshed for it.
        Action? refresh = Kind switch
        {
            GrantKind.PuzzlePieces => home.RefreshPuzzleBadge,
            GrantKind.Dice => home.RefreshChallengesBadge,
            GrantKind.BuildingTessik => home.RefreshBuildingBadge,
            GrantKind.IranTourismStamp => home.RefreshIranTourismBadge,
            _ => null,
        };
        refresh?.Invoke();
    }

    public override void OnOpen()
    {
        base.OnOpen();
        AudioManager.Play("AchievedPuzzle");
        // One turn takes 360 / 60 = 6 seconds; linear easing keeps the speed even where one turn
        // runs into the next.
        lightTransform.TurnTo(360, 360 / LightRotationSpeed, Ease.Linear).Repeat();
    }

    public override void OnClose()
    {
        // The callback comes first, so whatever it changes at once is there when the badge is
        // refreshed. The home panel is looked up afresh, since the Set methods are given none.
        onCloseAction?.Invoke();
        if (ClientCoordinator.Shown<HomePanel>() is { } home)
            RefreshBadge(home);
        base.OnClose();
    }
}
