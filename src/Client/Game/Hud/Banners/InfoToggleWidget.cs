namespace Brelta.Client;

/// <summary>A small "i" that explains what stands beside it.</summary>
public sealed class InfoToggleWidget : IconButton
{
    string localizationKey = "";
    string text = "";

    public InfoToggleWidget() : base("icon-information", Tone.Blue, 72) => Pressed = OpenInfoPanel;

    [Spare]
    public InfoToggleWidget SetText(string? newText)
    {
        text = newText ?? "";
        localizationKey = "";
        return this;
    }

    /// <summary>Has the panel show the text of this key, also where a plain text was set.</summary>
    public InfoToggleWidget SetLocalizedText(string? key)
    {
        localizationKey = key ?? "";
        return this;
    }

    public void OpenInfoPanel() => Run(async () =>
    {
        if (await GameUICache.GetOrLoadAsync<InfoPanel>() is not { } panel)
        {
            Log.Error(nameof(InfoToggleWidget), "Failed to load InfoPanel.");
            return;
        }

        panel.SetPendingInfoText(localizationKey == "" ? text : LocalizationManager.Get(localizationKey));
        panel.Open();
    });
}
