/*
 * Loads names through Call whenever the popup opens, and shows either the list or the empty state.
 * The buy button awaits the same Call and closes the popup on success. The page supplies a
 * finished task with four names, so it needs no server.
 */
namespace Brelta.Gallery;

/// <summary>A popup to copy: it fetches a list, shows it or says that it is empty, and has a button that costs something.</summary>
sealed class ExamplePopup : Popup
{
    readonly ScrollList<string> list = new(NameRow) { Height = 520, Gap = 12 };
    /// <summary>
    /// Hidden at first, so that the popup doesn't claim to be empty while the names are still
    /// loading.
    /// </summary>
    readonly EmptyState empty = new("people", "common.player") { Active = false };

    public ExamplePopup()
    {
        var buy = new PriceButton("home.ok") { Currency = Price_Kind.Gem, Price = 20, PressedAsync = Buy };
        var sheet = new Sheet("home.thanks_support", Look.Blue, "gift") { Width = 860, Children = [list, empty, buy] };
        closeButton = sheet.AddCloseButton();
        Body = sheet;
    }

    /// <summary>A screen of the game asks <c>AllData</c> here.</summary>
    public required Func<Task<ServerResult<string[]>>> Call { get; init; }

    public override void OnOpen()
    {
        base.OnOpen();
        Load(LoadingSource.Friends, Call, Show, failed: () => Toast.Error("common.connection_error_please_try_again"));
    }

    /// <summary>
    /// Keeps just one of the two visible: four names show the list, none shows the empty state.
    /// </summary>
    void Show(string[] names) => (list.Items, list.Active, empty.Active) = (names, names.Length > 0, names.Length == 0);

    /// <summary>
    /// An unsuccessful result leaves the popup open with a toast, so the player can press again.
    /// </summary>
    async Task Buy()
    {
        if ((await Await(LoadingSource.Popup, Call)).Success)
            ClosePopup();
        else
            Toast.Error("common.don_t_have_enough_gems");
    }

    static RowCard NameRow(string name)
    {
        var label = new TextPrefab { Grow = 1 };
        label.SetPlayerText(name);
        return new RowCard(new Avatar("lion", 88), label);
    }
}

static class ExamplePages
{
    [Page]
    static Node Example() => DialogPages.OverHome(new ExamplePopup
    {
        Call = () => Task.FromResult(new ServerResult<string[]>(true, ["سارا", "Hi رضا, 50% off?", "<b>Ali</b>", "آرش 77"])),
    });
}
