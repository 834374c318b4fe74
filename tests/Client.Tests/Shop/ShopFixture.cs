/*
 * Gives a shop test a simulated world with one device in it, and the presses that lead from the
 * home screen to a purchase. Start must run first, because it sets the device that the other
 * helpers and Dispose use; Restart replaces that device with a newly started one. A test then goes
 * through OpenShop and Choose, which builds on Cell and Press, and reads the outcome from Cells,
 * Data or AssertToast.
 */
using Brelta.Server;

namespace Brelta.Client.Tests;

/// <summary>One player's game on the stand-in, and the presses that lead through the shop.</summary>
public abstract class ShopFixture : IDisposable
{
    protected readonly World world = new();
    protected Device game = null!;

    protected AllData Data => game.Get<AllData>();

    /// <summary>
    /// Searched anew on every read, so it follows a shelf that is rebuilt. Where several grids
    /// exist, the last one in the tree counts.
    /// </summary>
    protected ShopCosmeticItem[] Cells => [.. game.Root.FindAll<CosmeticGrid>().Last().Items];

    public void Dispose()
    {
        Assert.Empty(game.Errors);
        world.Dispose();
        GC.SuppressFinalize(this);
    }

    protected void Start(Action<Account>? prepare = null, string region = "fa")
    {
        game = world.AtHome(prepare, region);
        CloseGreetings();
    }

    protected void Restart()
    {
        game = game.StartAgain().PlayUntilHome();
        CloseGreetings();
    }

    protected ShopPanel OpenShop(CosmeticItemKind kind)
    {
        // An open panel is used again, so a second call switches its kind instead of stacking
        // another panel.
        var shop = game.Find<ShopPanel>() ?? game.Open<ShopPanel>();
        shop.Initialize(NewCosmeticNotifyRules.IsProfileAccessory(kind), kind);
        game.Play(1);
        return shop;
    }

    protected ShopCosmeticItem Cell(int id) => Cells.Single(cell => cell.productId == id);

    /// <summary>Scrolls to the item, opens it and presses the one button that it has.</summary>
    protected void Choose(int id)
    {
        game.Root.FindAll<CosmeticGrid>().Last().MoveToTargetId(id, seconds: 0);
        Press(Cell(id));
        // Single fails the test if the popup offers no such button, or more than one.
        Press(game.Find<ShopPopup>()!.FindAll<Button>().Single(button => button.ActiveInTree && button is not IconButton));
    }

    protected void Press(Node node)
    {
        game.Press(node);
        game.Play(0.7);
    }

    protected void AssertToast(string key, params object?[] arguments) =>
        Assert.Equal(LocalizationManager.GetFormatted(key, arguments), game.Root.Find<TextCautionNotif>()!.Find<Label>()!.Text);

    /// <summary>From the home screen. Gives the player's own seat.</summary>
    protected Player StartBotMatch()
    {
        var choice = game.Open<OfflineGamePopup>();
        Press(choice.FindAll<Button>().Last(button => button is not IconButton));
        game.PlayUntil(() => GameManager.Instance is { gameStarted: true }, atMost: 10);
        return GameManager.Instance!.thisPlayer!;
    }

    /// <summary>
    /// The four faces must be among the shown pictures; further pictures do no harm.
    /// </summary>
    protected void AssertWears(ProfileHolder shown, PlayerRecord player) => Assert.Subset(
        shown.FindAll<Image>().Select(image => image.Picture).ToHashSet(),
        new HashSet<Picture?>
        {
            Face(CosmeticItemKind.avatars, player.current_avatar), Face(CosmeticItemKind.frames, player.current_frame),
            Face(CosmeticItemKind.banners, player.current_banner), Face(CosmeticItemKind.logos, player.current_logo),
        });

    Picture Face(CosmeticItemKind kind, int id) => Data.GetConfigById<CosmeticConfig>(kind, id)!.face;

    void CloseGreetings()
    {
        // Popups get time to turn up before they are closed, then a second to go away before the
        // first press.
        game.Play(3);
        ClientCoordinator.Instance!.CloseAllPopups();
        game.Play(1);
    }
}
