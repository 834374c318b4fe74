/*
 * Plays the animation of a reward, either a plain amount or experience with a bar. Play and PlayXp
 * each turn their numbers into a gain and a drawing function, and hand both to Start. Start drops
 * the panel in, lets up to ten icons fly, redraws the amount with each arrival, and then lifts the
 * panel out. A new play first stops the one before through HideImmediate, so only one runs at a
 * time. The waits and icons hang on flySpawnRoot, and destroying that node ends them.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>
/// Shows a gain: a panel falls in, icons burst from where the player pressed and fly into it, and each one counts.
/// It lies over the whole screen and takes no press.
/// </summary>
public sealed class DonationDropRewardHolder : Node
{
    public const string XpPicture = "glowing-star";

    /// <summary>
    /// Larger gains still get this many icons, each of which then stands for a bigger share.
    /// </summary>
    const int MaxFlyItems = 10;
    const float WayUp = 420, FlyItemSize = 110, SpawnRadius = 40, ScatterRadiusMin = 35, ScatterRadiusMax = 90, BelowTarget = 180;
    const double DropDuration = 0.45, CountDuration = 0.45, HoldDuration = 0.45, ExitDuration = 0.4, ScatterDuration = 0.22, FlyInDuration = 0.65, SpawnStagger = 0.06;

    public readonly TextPrefab amountText = new(fontSize: Look.Heading) { Weight = Weight.Bold, Align = TextAlign.Center };

    readonly Image icon = new() { Width = 104, Height = 104 };
    readonly ProgressBar xpFillImage = new();
    readonly Card root;

    /// <summary>Holds the flying icons and owns every wait of a play, which so ends with it.</summary>
    Node? flySpawnRoot;

    public DonationDropRewardHolder()
    {
        var amount = new Column { Grow = 1, Along = Align.Center, Children = [amountText, xpFillImage] };
        root = Add(new Card(new Row { Gap = 24, Children = [icon, amount] })
        {
            Padding = new Edges(32, 16),
            Place = Place.TopCenter(460, 150, y: 150),
            Selected = true,
            Blocks = false,
            Active = false,
        });
    }

    /// <summary>
    /// True from the start of a play until HideImmediate runs, which is after the panel has left or
    /// when a play is broken off.
    /// </summary>
    public bool IsPlaying => flySpawnRoot is not null;

    public void Play(Picture picture, int from, int to, Vector2? flyFrom, Action? onComplete = null)
    {
        var start = Math.Max(0, from);
        // A negative start counts as 0 and a loss as no gain. From 3 to 8 the gain is 5, so five
        // icons fly and the text counts 4, 5, 6, 7, 8.
        var gain = Math.Max(0, to - Math.Max(0, from));
        xpFillImage.Active = false;
        Start(picture, gain, flyFrom, share => amountText.SetText($"{start + (int)Math.Round(share * gain)}"), onLanded: null, onComplete);
    }

    /// <param name="onLevelUp">Called once, when the bar passes into the next level.</param>
    public void PlayXp(XpProgress progress, Vector2? flyFrom, Action? onLanded, Action<int>? onLevelUp)
    {
        xpFillImage.Active = true;
        // On a level-up the experience starts again from 0, so the old threshold is added back.
        // From 80 of 100 to 30 in the next level the gain is 30 - 80 + 100 = 50.
        var gain = progress.toXp - progress.fromXp + (progress.toLevel > progress.fromLevel ? progress.fromMaxXp : 0);
        Start(Host.Content.Picture(XpPicture), gain, flyFrom, Show, onLanded, onComplete: null);

        void Show(float share)
        {
            var (xp, most, level) = progress.At(share);
            amountText.SetText($"{xp}/{most}");
            xpFillImage.Value = most < 1 ? 0 : (float)xp / most;
            if (level <= progress.fromLevel)
                return;
            onLevelUp?.Invoke(level);
            // Show runs again for each later icon, so the callback is cleared after its first
            // call.
            onLevelUp = null;
        }
    }

    /// <summary>
    /// Stops the play at once without calling its onComplete. It may also be called when nothing
    /// plays.
    /// </summary>
    public void HideImmediate()
    {
        flySpawnRoot?.Destroy();
        Host.Tweens.Kill(root);
        flySpawnRoot = null;
        root.Active = false;
    }

    /// <param name="show">Draws the amount after a share of the gain.</param>
    void Start(Picture picture, int gain, Vector2? flyFrom, Action<float> show, Action? onLanded, Action? onComplete) => Run(async () =>
    {
        HideImmediate();
        // The local name keeps this play tied to its own node, even after a later play has put
        // another into the field.
        var stage = flySpawnRoot = Add(new Node());
        icon.Picture = picture;
        root.Active = true;
        // The exit of an earlier play leaves the panel faded and moved, so both are set back
        // before it drops.
        root.Alpha = 1;
        root.Offset = new(0, -WayUp);
        show(0);
        // False means that the movement was cut short, and the play then ends without its
        // callbacks.
        if (!await root.MoveTo(default, DropDuration, Ease.OutCubic))
            return;
        onLanded?.Invoke();

        var count = Math.Min(gain, MaxFlyItems);
        var arrived = 0;
        // With no gain there are no icons to drive the drawing, so a timed count takes their place
        // and still ends on the full share.
        if (count < 1)
            await Tween.Value(stage, 0, 1, CountDuration, show);
        else
            await Task.WhenAll(Enumerable.Range(0, count).Select(index => Fly(stage, index * SpawnStagger, flyFrom, () => show(++arrived / (float)count))));

        await Pause(stage, HoldDuration);
        _ = root.FadeTo(0, ExitDuration);
        if (!await root.MoveTo(new(0, -WayUp), ExitDuration, Ease.InCubic))
            return;
        HideImmediate();
        onComplete?.Invoke();
    });

    async Task Fly(Node stage, double delay, Vector2? from, Action arrive)
    {
        await Pause(stage, delay);
        var item = stage.Add(new Image { Name = "FlyReward", Picture = icon.Picture, Place = Place.Center(FlyItemSize, FlyItemSize) });
        var random = Host.Random;
        // Without a press position the icons start 180 below the centre of the panel's icon. Each
        // is shifted by up to 40 in a random direction, so they don't lie on one another.
        item.Offset = item.OffsetAt(from ?? icon.ScreenRect.Center + new Vector2(0, BelowTarget)) + AnyDirection() * SpawnRadius * random.NextSingle();
        _ = item.ScaleTo(1.1f, ScatterDuration);
        await item.MoveBy(AnyDirection() * float.Lerp(ScatterRadiusMin, ScatterRadiusMax, random.NextSingle()), ScatterDuration, Ease.OutQuad);
        await Pause(stage, double.Lerp(0.05, 0.18, random.NextDouble()));
        _ = item.ScaleTo(1, FlyInDuration);
        // The target is measured only now, when the panel has finished its drop and rests in
        // place.
        await item.MoveTo(item.OffsetAt(icon.ScreenRect.Center), FlyInDuration, Ease.InQuad);
        arrive();
        _ = icon.PunchScale(0.12f, 0.12, vibrato: 4, elasticity: 0.6f);
        item.Destroy();
    }

    /// <summary>
    /// A tween that changes nothing serves as the delay, because it belongs to the stage and so
    /// ends with it.
    /// </summary>
    static Tween Pause(Node stage, double seconds) => Tween.Value(stage, 0, 1, seconds, _ => { });

    static Vector2 AnyDirection()
    {
        var (sin, cos) = float.SinCos(Host.Random.NextSingle() * float.Tau);
        return new(cos, sin);
    }
}
