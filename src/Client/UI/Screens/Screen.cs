using System.Text.Json;

namespace Brelta.Client;

/// <summary>What popups and panels share: they open and close once, and what they wait for ends with them.</summary>
public abstract class Screen : Node
{
    static readonly AsyncLocal<bool> isCatchingUp = new();

    bool isOpening;
    bool isClosing;

    /// <summary>Whether <see cref="OnOpen"/> plays <see cref="PlayOpenAnimation"/>.</summary>
    protected bool openWithAnimation = true;

    /// <summary>A press on it closes the screen.</summary>
    public Node? closeButton;

    /// <summary>Whether the player finds a <see cref="closeButton"/> there now.</summary>
    protected bool HasCross => closeButton is { ActiveInTree: true };

    /// <summary>What Return and Space press while the screen lies in front. Nothing on a page, where several buttons are green.</summary>
    internal virtual Node? KeyTarget => null;

    /// <summary>Whether the running code follows what others have done. Nobody waits for that, so no loading covers the screen.</summary>
    internal static bool IsCatchingUp => isCatchingUp.Value;

    /// <summary>The screen was told to close while it was still opening.</summary>
    internal bool ClosesOnceOpen { get; private set; }

    /// <summary>The screen that a node is, or stands in.</summary>
    internal static Screen? Of(Node? node) => node as Screen ?? node?.FindAbove<Screen>();

    /// <summary>Whether another screen has come in front of a part of one. A banner goes by itself, and so does a loading.</summary>
    internal static bool IsBehindAnother(Node part) =>
        Of(Host.Input.NodeAt(part.ScreenRect.Center, forPress: false)) is { } front and not (LoadingPopup or DynamicNotificationPopup) && front != Of(part);

    /// <summary>Called by whoever shows the screen: once for an opened one, each time for one that lives in its scene.</summary>
    public virtual void OnOpen()
    {
        if (openWithAnimation)
            PlayOpenAnimation();
    }

    /// <summary>Called just before the screen is destroyed.</summary>
    public virtual void OnClose() { }

    protected virtual void PlayOpenAnimation() { }

    /// <summary>The back key was pressed while this screen lies in front. False when there is nothing to close.</summary>
    public virtual bool HandleHardwareBackPress()
    {
        if (!HasCross)
            return false;
        closeButton!.Press();
        return true;
    }

    /// <summary>Shows what there is now: something that the screen shows may have been changed on another device, or by the server.</summary>
    protected virtual Task CatchUp() => Task.CompletedTask;

    internal void CatchUpSoon() => Run(TryToCatchUp);

    /// <summary>A server that can't tell leaves the screen as it is.</summary>
    protected async Task TryToCatchUp()
    {
        try
        {
            await Unseen(CatchUp);
        }
        catch (Exception error) when (error is InvalidOperationException or JsonException)
        {
            Log.Warning(Name, $"Catching up failed: {error.Message}");
        }
    }

    /// <summary>Does what follows from others' deeds: it asks the server without a loading.</summary>
    internal static async Task Unseen(Func<Task> work)
    {
        isCatchingUp.Value = true;
        await work();
    }

    /// <summary>Awaits a call behind the loading overlay. When the screen closes first, the overlay goes and the awaiting method ends quietly.</summary>
    protected async Task<T> Await<T>(LoadingSource source, Func<Task<T>> call)
    {
        var overlay = IsDestroyed ? null : LoadingPopup.Instance;
        overlay?.Show(source);
        try
        {
            return await Await(call());
        }
        finally
        {
            overlay.Live()?.Hide(source, hideWithDelay: !IsDestroyed);
        }
    }

    /// <summary>False when it failed: it is then logged and gone, and blocks nothing.</summary>
    internal bool TryOpen()
    {
        isOpening = true;
        // Catching up may lead to another screen, and that one is waited for.
        isCatchingUp.Value = false;
        try
        {
            OnOpen();
        }
        catch (Exception error)
        {
            Log.Error(Name, error);
            Destroy();
        }

        isOpening = false;
        return !IsDestroyed;
    }

    /// <summary>True only the first time: what runs while it closes may close everything again.</summary>
    internal bool TryBeginClosing(bool isKnown)
    {
        ClosesOnceOpen |= isOpening;
        if (!isKnown || isOpening || isClosing)
            return false;
        return isClosing = true;
    }
}
