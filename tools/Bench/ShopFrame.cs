using System.Diagnostics;

namespace Brelta.Bench;

static class ShopFrame
{
    /// <summary>A frame while the fullest tab scrolls from its top to its end, drawn at 1080×1920.</summary>
    [Figure("shop-frame-ms", runs: 3)]
    static double Scrolling()
    {
        using var world = new World();
        var game = world.AtHome();
        game.Play(3);
        ClientCoordinator.Instance!.CloseAllPopups();
        game.Watch(1);
        game.Open<ShopPanel>().Initialize(isProfileItem: true, CosmeticItemKind.avatars);
        game.Play(1);

        var grid = game.Find<CosmeticGrid>()!;
        var glide = grid.ScrollTo(grid.Range, seconds: 3, Ease.Linear);
        var (clock, frames) = (Stopwatch.StartNew(), 0);
        for (; glide.IsRunning; frames++)
            game.PlayFrame();
        return clock.Elapsed.TotalMilliseconds / frames;
    }
}
