/*
 * Lets the player pick an opponent kind and a player count, remembers both in the preferences, and
 * hands them to NetworkGameManager when play is pressed. Opening loads the remembered choice and
 * then looks for a saved match. If there is one, the sheet stays hidden behind
 * OfflineResumeChoicePopup, whose Closed callback decides what follows: this popup closes too, or
 * its sheet appears for a new match. Each change of choice goes through Select, which keeps the
 * fields, the preferences and the cards in step.
 */
namespace Brelta.Client;

/// <summary>Sets up a match on this device, against bots or with several people, and offers to go on with one that was left.</summary>
public sealed class OfflineGamePopup : Popup
{
    /// <summary>
    /// The choice is stored under these keys. Renaming one makes players fall back to the default.
    /// </summary>
    const string OfflineModePrefKey = "OfflineGameMode";
    const string OfflinePlayerCountPrefKey = "OfflinePlayerCount";
    const int DefaultPlayerCount = 4;

    /// <summary>
    /// There must be as many faces as the largest count that is offered, since Take stops quietly
    /// at the end of the list.
    /// </summary>
    static readonly string[] faces = ["lion", "fox", "panda", "frog"];

    readonly OptionCard playWithBot = new(Picture("robot"), "offline.against_bots");
    readonly OptionCard playWithPlayer = new(Picture("hugging-face"), "offline.with_friends");
    readonly OptionCard twoPlayerButton = new(Number(2), "offline.players");
    readonly OptionCard fourPlayerButton = new(Number(4), "offline.players");
    readonly Button playButton = new("home.play", Tone.Green, "die", ButtonSize.Large);

    GameMode selectedMode = GameMode.OfflineBot;
    int selectedPlayerCount = DefaultPlayerCount;

    public OfflineGamePopup()
    {
        var sheet = new Sheet("offline.new_match", Look.Blue, "finish-flag")
        {
            Width = 920,
            Gap = 34,
            Children =
            [
                new Row { Gap = 30, Children = [playWithBot, playWithPlayer] },
                new Row { Gap = 30, Children = [twoPlayerButton, fourPlayerButton] },
                playButton,
            ],
        };
        closeButton = sheet.AddCloseButton();
        Body = sheet;
    }

    internal override bool TakesPressKeys => true;

    void AssignButtonActions()
    {
        // Assigned rather than added, so opening the popup again doesn't make a press act twice.
        playWithBot.Pressed = () => SelectMode(GameMode.OfflineBot);
        playWithPlayer.Pressed = () => SelectMode(GameMode.OfflinePlayer);
        twoPlayerButton.Pressed = () => SelectPlayerCount(2);
        fourPlayerButton.Pressed = () => SelectPlayerCount(4);
        playButton.Pressed = () => Run(PlaySelectedMode);
    }

    static Image Picture(string name) => new(name) { Width = 130, Height = 130 };

    /// <summary>The number, beside as many faces.</summary>
    static Row Number(int count)
    {
        var number = new TextPrefab(fontSize: 110) { Weight = Weight.Bold, Color = Look.Blue, LineHeight = 1.15f };
        number.SetText(count.ToString());
        var table = new Column { Along = Align.Center };
        // Rows of two: a count of 2 gives one row, a count of 4 gives two.
        foreach (var pair in faces.Take(count).Chunk(2))
            table.Add(new Row { Gap = 4, Children = [.. pair.Select(face => new Image(face) { Width = 68, Height = 68 })] });
        return new Row { Height = 140, Gap = 22, Along = Align.Center, Children = [number, table] };
    }

    public override void OnOpen()
    {
        ServiceLocator.Get<AllData>().ClearLevelUnlockNotif(GameFeature.OfflineGame);
        AssignButtonActions();
        // Has to come before the refresh, which shows the fields that are loaded here.
        LoadCachedSelection();
        RefreshSelectionVisuals();
        // With a saved match the base opening is left out; Appear shows the sheet and plays the
        // animation later, if it comes to that.
        if (LocalGameStatePersistence.GetOfflineState() is { } saved)
            Run(() => OfferToResume(saved));
        else
            base.OnOpen();
    }

    public void SelectMode(GameMode mode) => Select(mode, selectedPlayerCount);

    public void SelectPlayerCount(int count) => Select(selectedMode, count);

    void Select(GameMode mode, int playerCount)
    {
        // Choosing the same again writes nothing and redraws nothing.
        if (mode == selectedMode && playerCount == selectedPlayerCount)
            return;
        selectedMode = mode;
        selectedPlayerCount = playerCount;
        CacheSelection();
        RefreshSelectionVisuals();
    }

    void CacheSelection()
    {
        Preferences.Current.Set(OfflineModePrefKey, (int)selectedMode);
        Preferences.Current.Set(OfflinePlayerCountPrefKey, selectedPlayerCount);
    }

    void LoadCachedSelection()
    {
        var preferences = Preferences.Current;
        // Anything but the stored value for OfflinePlayer, also a missing or unknown one, becomes
        // a match against bots. The count works alike: 2 stays 2, while 0 or 3 becomes 4.
        selectedMode = preferences.GetInt(OfflineModePrefKey) == (int)GameMode.OfflinePlayer ? GameMode.OfflinePlayer : GameMode.OfflineBot;
        selectedPlayerCount = preferences.GetInt(OfflinePlayerCountPrefKey) == 2 ? 2 : DefaultPlayerCount;
    }

    void RefreshSelectionVisuals()
    {
        playWithPlayer.IsChosen = selectedMode == GameMode.OfflinePlayer;
        playWithBot.IsChosen = selectedMode == GameMode.OfflineBot;
        twoPlayerButton.IsChosen = selectedPlayerCount == 2;
        fourPlayerButton.IsChosen = selectedPlayerCount == 4;
    }

    /// <summary>A match that can't begin leaves the player here, free to try again.</summary>
    async Task PlaySelectedMode()
    {
        // Off while the match is being started, so that a second press can't start another. The
        // finally block turns it on again after success, failure and cancellation alike.
        playButton.Interactable = false;
        try
        {
            await ServiceLocator.Get<NetworkGameManager>().HandleOfflineMode(selectedMode, selectedPlayerCount, screen: this);
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            // A cancellation isn't caught here. It passes on to Run without a message to the
            // player.
            Log.Error(nameof(OfflineGamePopup), error);
            ErrorHandler.Instance?.TypeError(LocalizationManager.Get("offline.could_not_start"));
        }
        finally
        {
            playButton.Interactable = true;
        }
    }

    /// <summary>A match was left before its end: first the player decides about that one.</summary>
    async Task OfferToResume(OfflineSavedState saved)
    {
        // Hidden so that the sheet isn't seen behind the question.
        frame!.Active = false;
        // If the question can't be opened, the player gets the normal sheet instead of an
        // invisible one.
        if (await ClientCoordinator.Instance!.OpenPopup<OfflineResumeChoicePopup>() is not { } choice)
        {
            Appear();
            return;
        }

        // Whoever only closes the question wanted neither match.
        choice.Closed = ClosePopup;
        // Starting anew just swaps the callback. The choice popup calls startNew first and closes
        // itself afterwards, so its OnClose already finds Appear instead of ClosePopup.
        choice.Initialize(resume: () => Resume(saved, choice), startNew: () => choice.Closed = Appear);
    }

    void Appear()
    {
        frame!.Active = true;
        PlayOpenAnimation();
    }

    /// <summary>A match that can't go on now may go on later, unless its save is broken.</summary>
    async Task Resume(OfflineSavedState saved, OfflineResumeChoicePopup choice)
    {
        if (await ServiceLocator.Get<NetworkGameManager>().HandleOfflineResumeAsync(saved, screen: choice))
            return;
        // Looks at the save again after the failure. While it still exists, the question stays
        // open and its buttons work again, so the player can retry.
        if (LocalGameStatePersistence.GetOfflineState() is null)
        {
            // Must be set before closing, or the callback from OfferToResume would close this
            // popup along with the question.
            choice.Closed = Appear;
            choice.ClosePopup();
        }

        // Reached after either kind of failure, whether the question is still open or the sheet
        // has appeared.
        ErrorHandler.Instance?.TypeError(LocalizationManager.Get("offline.could_not_start"));
    }
}
