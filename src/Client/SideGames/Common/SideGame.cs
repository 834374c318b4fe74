namespace Brelta.Client;

/// <summary>What tells one side game from another, for the screens that they share. Each folder adds its own, such as <see cref="Puzzle"/>.</summary>
public sealed partial class SideGame
{
    /// <summary>What analytics calls it.</summary>
    public required string Word { get; init; }

    public required Color Color { get; init; }

    /// <summary>Shown until the event's own logo has arrived.</summary>
    public required string Logo { get; init; }

    public required TutorialTypes Guide { get; init; }

    /// <summary>The keys of its name, and of what the player is told when there is no round, when asking for it went wrong, and when it is over.</summary>
    public required (string Title, string None, string Problem, string Over) Texts { get; init; }

    public required (Type Waiting, Type Join, Type Finished, Type Game) Screens { get; init; }

    /// <summary>The store's fetch, with or without the overlay.</summary>
    public required Func<AllData, bool, Task<IEnumerable<MinigameData>?>> Fetch { private get; init; }

    /// <summary>Whether the player can still collect something in the known round, perhaps with what was won and not yet used.</summary>
    public required Func<AllData, bool> HasPrizesWaiting { get; init; }

    static AllData Data => ServiceLocator.Get<AllData>();

    /// <summary>The present round; the one last known when the server doesn't answer.</summary>
    public async Task<MinigameData?> FetchRow(bool showLoading = false) => (await Fetch(Data, showLoading))?.FirstOrDefault();

    /// <summary>What the game's button on the home screen does.</summary>
    public Task OpenByState() => EventEntry.Guard(Word, Texts.Problem, async () =>
    {
        var fetched = await FetchRow(showLoading: true);
        ClientCoordinator.Shown<HomePanel>()?.RefreshSideGameBadges();
        if (fetched is not { } row)
        {
            Toast.Error(Texts.None);
            return;
        }

        await (row.StateAt(PuzzlePopupUtils.UnixNow) switch
        {
            EventState.Waiting => EventEntry.Open(Screens.Waiting, row),
            EventState.Over => EventEntry.Open(Screens.Finished, row),
            EventState.Open => EventEntry.Open(Screens.Join, row),
            _ => OpenGame(row),
        });
    });

    /// <summary>Opens the game's own screen in place of the panel that is shown.</summary>
    public async Task OpenGame(MinigameData row)
    {
        if (EventEntry.Home is { } home)
            ((SideGamePanel?)await home.OpenPanel(Screens.Game))?.SetData(row);
    }
}
