namespace Brelta.Client;

/// <summary>Tells the player that a booster has begun.</summary>
public sealed class BoosterActivatedPopup : Popup
{
    Action? onClosed;

    public BoosterActivatedPopup() => Body = new Sheet("booster.is_on", Look.Blue, "party-popper")
    {
        Width = 880,
        Children = [Stage(), new TextPrefab("booster.note") { Wrap = true, Align = TextAlign.Center }, closeButton = new Button("booster.great", Tone.Green)],
    };

    /// <summary>
    /// No reward names a booster; only the player's record tells of one. Call this before a claim, and what it gives when the
    /// chest closes: that announces a booster which has begun or grown in between.
    /// </summary>
    public static Action WatchForStart(AllData data)
    {
        var before = End();
        return () => Run(async () =>
        {
            if (End() > Math.Max(before, Host.Clock.Now.ToUnixTimeSeconds()) && ClientCoordinator.Instance is { } coordinator)
                (await coordinator.OpenPopup<BoosterActivatedPopup>())?.SetOnClosed(() => Run(data.RefreshHomeAfterBoosterGrantAsync));
        });

        long End() => data.thisPlayer is { } player ? player.boosterActivatedAt + player.boosterDuration : 0;
    }

    /// <summary>The rocket in its light, between the two things that it doubles.</summary>
    public static Node Stage() => new Stack
    {
        Height = 420,
        Children =
        [
            new Rays(Look.Gold) { Floats = true, Place = Place.Center(460, 460) }.Turning(),
            new Image("rocket") { Width = 250, Height = 250 },
            new Row { Along = Align.Fill, Children = [new BoosterItem(BoosterItem.BoosterRewardKind.Coin, 2, 92), new BoosterItem(BoosterItem.BoosterRewardKind.Cup, 2, 92)] },
        ],
    };

    public void SetOnClosed(Action? action) => onClosed = action;

    public override void OnOpen()
    {
        ClientCoordinator.Shown<BoosterPopup>()?.BoosterActivated();
        base.OnOpen();
        AudioManager.Play("WheelSpecialReward");
    }

    public override void OnClose()
    {
        try
        {
            onClosed?.Invoke();
        }
        catch (Exception error)
        {
            Log.Warning(Name, $"onClosed threw: {error.Message}");
        }
        onClosed = null;
        base.OnClose();
    }
}
