namespace Brelta.Client;

/// <summary>A part that can be pressed: it gives way under the finger and springs back.</summary>
public abstract class Pressable : Stack
{
    bool isBusy;

    protected Pressable() => Blocks = true;

    /// <summary>In place of <see cref="Node.Pressed"/>, for what takes its time: until that has ended, a further press does nothing.</summary>
    public Func<Task> PressedAsync
    {
        set => Pressed = () => Run(async () =>
        {
            isBusy = true;
            try
            {
                await Deed.Do(this, value);
            }
            finally
            {
                isBusy = false;
            }
        });
    }

    /// <summary>False while a press would make no sense: it loses its colour and does nothing. Where the player should learn why, let it answer instead.</summary>
    public bool Interactable
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Grey = !value;
            OnInteractableChanged();
            Redraw();
        }
    } = true;

    protected virtual void OnInteractableChanged() { }

    /// <summary>Whether a press does anything now, and so is felt.</summary>
    protected virtual bool Answers => Interactable && Pressed is not null && !isBusy;

    protected override void OnHeld(bool isHeld)
    {
        if (isHeld && !Answers)
            return;
        Host.Tweens.Kill(this, nameof(Squeeze));
        if (isHeld)
            Tween.Value(this, Squeeze, 0.96f, 0.05, value => Squeeze = value).OnRealTime().Named(nameof(Squeeze));
        else
            Tween.Value(this, Squeeze, 1, 0.25, value => Squeeze = value, Ease.OutBackBy(3)).OnRealTime().Named(nameof(Squeeze));
    }

    /// <summary>Presses it by a key, which counts only when a press would.</summary>
    public void PressByKey() => OnPressed();

    protected override void OnPressed()
    {
        if (!Answers)
            return;
        AudioManager.Play("Button");
        HapticManager.AndroidVibrate(milliseconds: 5, amplitude: 15);
        base.OnPressed();
    }
}
