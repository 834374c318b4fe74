/*
 * Puts new panels on the canvas and into openPanels, whose last living entry is the one in front.
 * A panel joins that list only after its OnOpen has succeeded, and the one before it closes last.
 */
namespace Brelta.Client;

public sealed partial class ClientCoordinator
{
    /// <summary>Opens a new panel and closes the one before it, unless that is to stay below.</summary>
    public async Task<T?> OpenPanel<T>(bool keepLastPanel = false) where T : Panel => (T?)await OpenPanel(typeof(T), keepLastPanel);

    public async Task<Panel?> OpenPanel(Type type, bool keepLastPanel = false)
    {
        var made = await Templates.Make(type);
        // Looked up only after the wait, during which the canvas may have gone.
        if (made is not Panel panel || PanelUICanves.instance is not { } canvas)
        {
            Log.Error(nameof(ClientCoordinator), made is Panel ? $"There is no PanelUICanves for {type.Name}." : $"Failed to instantiate panel '{type.Name}'.");
            made?.Destroy();
            return null;
        }

        canvas.Add(panel);
        if (!panel.TryOpen())
            return null;
        openPanels.Add(panel);
        PressGuard.NoteArrival(panel);
        if (panel is HomePanel)
            ActivateHomeParticles(true);
        PanelsChanged?.Invoke();
        // A close requested during OnOpen was refused and only noted; carried out here, it leaves
        // the earlier panel open.
        if (panel.ClosesOnceOpen)
        {
            ClosePanel(panel);
            return null;
        }

        // With A and B open, C makes the list A, B, C, and only B closes.
        if (!keepLastPanel && openPanels.Count > 1)
            ClosePanel(openPanels[^2]);
        return panel;
    }

    public static void ActivateHomeParticles(bool active) => HomeParticleActivator.Instance?.ActivateHomeParticles(active);

    public async Task<T?> ReOpenPanel<T>() where T : Panel
    {
        if (First<T>() is not { } open)
            return null;
        ClosePanel(open);
        return await OpenPanel<T>();
    }
}
