namespace Brelta.Client;

/// <summary>A part that can be pressed: it gives way under the finger and springs back, once what it does has ended.</summary>
public abstract class Pressable : Stack
{
    const float Pushed = 0.96f;

    /// <summary>By how much its width changes while it waits. A share would hardly be seen on a small one.</summary>
    const float Breath = 20;

    protected Pressable() => Blocks = true;

    /// <summary>In place of <see cref="Node.Pressed"/>, for what takes its time: until that has ended, it stays down and a further press does nothing.</summary>
    public Func<Task> PressedAsync
    {
        set => Pressed = () => Run(async () =>
        {
            IsBusy = true;
            try
            {
                await ServerChange.Do(this, value);
            }
            finally
            {
                IsBusy = false;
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
            ChangeLook();
        }
    } = true;

    /// <summary>What its press does is under way.</summary>
    bool IsBusy
    {
        get;
        set
        {
            if (field == value || IsDestroyed)
                return;
            field = value;
            ChangeLook();
            if (value)
                Breathe();
            else if (!IsHeld)
                SpringBack();
        }
    }

    /// <summary>Whether it looks pressed.</summary>
    protected bool IsDown => IsBusy || (IsHeld && Answers);

    /// <summary>Whether it looks as if there were nothing to press. While its work lasts it never does, even when it has been switched off meanwhile.</summary>
    protected bool IsDull => !Interactable && !IsBusy;

    /// <summary>Whether a press does anything now, and so is felt.</summary>
    protected virtual bool Answers => Interactable && Pressed is not null && !IsBusy;

    void ChangeLook()
    {
        Grey = IsDull;
        OnLookChanged();
        Redraw();
    }

    /// <summary><see cref="IsDown"/> or <see cref="IsDull"/> may have changed.</summary>
    protected virtual void OnLookChanged() { }

    protected override void OnHeld(bool isHeld)
    {
        if (IsBusy || (isHeld && !Answers))
            return;
        if (isHeld)
            SqueezeTo(Pushed, 0.05);
        else
            SpringBack();
    }

    void SpringBack() => SqueezeTo(1, 0.25, Ease.OutBackBy(3));

    /// <summary>One that isn't laid out yet has no width: it must not vanish.</summary>
    void Breathe() => SqueezeTo(Pushed, 0.05)
        .Then(() => SqueezeTo(Pushed - MathF.Min(Breath / Size.X, 0.25f), 0.45, Ease.InOutSine).Repeat(how: Loop.Yoyo));

    Tween SqueezeTo(float size, double seconds, Ease? ease = null)
    {
        Host.Tweens.Kill(this, nameof(Squeeze));
        return Tween.Value(this, Squeeze, size, seconds, value => Squeeze = value, ease).OnRealTime().Named(nameof(Squeeze));
    }

    /// <summary>Presses it by a key, which counts only when a press would: not behind a loading, nor when it has just changed.</summary>
    public void PressByKey()
    {
        if (Host.Input.NodeAt(ScreenRect.Center) == this)
            OnPressed();
    }

    protected override void OnPressed()
    {
        if (!Answers)
            return;
        AudioManager.Play("Button");
        HapticManager.AndroidVibrate(milliseconds: 5, amplitude: 15);
        base.OnPressed();
    }
}
