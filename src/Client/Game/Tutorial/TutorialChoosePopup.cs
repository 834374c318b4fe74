/*
 * Offers two ways into the tutorial, a practice match or a film. The constructor lays out the
 * sheet, and each opening decides whether the film is offered and wires both buttons to the tasks
 * that carry out the choice.
 */
namespace Brelta.Client;

/// <summary>How would you like to learn the game: by playing a match or by watching a film?</summary>
public sealed class TutorialChoosePopup : Popup
{
    public readonly Button GameTutorial = new("tutorial.play", Tone.Green, "die", ButtonSize.Large);
    public readonly Button VideoTutorial = new("tutorial.watch", Tone.Gold, "clapper");

    public TutorialChoosePopup()
    {
        var promise = new TextPrefab("tutorial.promise") { Wrap = true, Align = TextAlign.Center };
        var sheet = new Sheet("home.game_tutorial", Look.Teal, "parrot") { Width = 880, Gap = 36, Children = [promise, GameTutorial, VideoTutorial] };
        closeButton = sheet.AddCloseButton();
        Body = sheet;
    }

    internal override bool TakesPressKeys => true;

    public override void OnOpen()
    {
        base.OnOpen();
        // The film is only for players at home.
        VideoTutorial.Active = !LocalizationManager.IsForeign;
        VideoTutorial.Pressed = () => Run(Watch);
        GameTutorial.Pressed = () => Run(Play);
    }

    async Task Watch()
    {
        // Closes only once the film's popup has really opened; on null the player keeps the
        // choice.
        if (ClientCoordinator.Instance is { } coordinator && await coordinator.OpenPopup<TutorialVideoPopup>() is not null)
            ClosePopup();
    }

    async Task Play()
    {
        // Locked while the match loads, so that a second press can't start another. Only a failure
        // unlocks them; after a cancellation they stay locked.
        GameTutorial.Interactable = VideoTutorial.Interactable = false;
        try
        {
            // Has to come before the match: TutorialManager.Initialize picks its level from this
            // stored progress and shows no cards once all levels count as done.
            TutorialManager.ResetTutorial();
            HapticManager.Haptic(HapticKind.Success);
            await ServiceLocator.Get<NetworkGameManager>().HandleOfflineMode(GameMode.OfflineTutorial, playerCount: 4, screen: this);
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            Log.Error(nameof(TutorialChoosePopup), error);
            ErrorHandler.Instance?.TypeError(LocalizationManager.Get("offline.could_not_start"));
            GameTutorial.Interactable = VideoTutorial.Interactable = true;
        }
    }
}
