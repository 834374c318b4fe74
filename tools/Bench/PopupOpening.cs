using System.Diagnostics;
using System.Numerics;

namespace Brelta.Bench;

static class PopupOpening
{
    /// <summary>Seconds until the last bills have landed.</summary>
    const double Settling = 4;

    /// <summary>On the own turn, from the moment the finger leaves a tile until its popup is drawn for the first time.</summary>
    [Figure("popup-ms")]
    static double Upright() => Popup(1080, 1920);

    [Figure("popup-wide-ms")]
    static double Wide() => Popup(1366, 700);

    static double Popup(int width, int height)
    {
        using var host = new HeadlessHost(seed: 1);
        host.LoadMatch(GameMode.OfflineBot);
        host.Resize(host.CanvasFor(width, height));
        host.Watch(height / host.CanvasSize.Y);
        host.PlayUntil(() => GameManager.Instance!.thisPlayer!.dice.IsClickable, unseen: true);
        host.Play(Settling);

        Vector2 tile = GameManager.Instance!.boardManager!.GetPropertyTiles().Last().ScreenRect.Center;
        host.Receive(new PointerDown(0, tile));
        host.PlayFrame();
        host.Receive(new PointerUp(0, tile));
        var clock = Stopwatch.StartNew();
        host.PlayUntil(() => host.Root.Find<TileDetailUnBoughtPanel>() is { ActiveInTree: true }, atMost: 1);
        // It opens from nothing: the frame that makes it shows none of it yet.
        host.PlayFrame();
        return clock.Elapsed.TotalMilliseconds;
    }
}
