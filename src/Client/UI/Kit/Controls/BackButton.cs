namespace Brelta.Client;

/// <summary>Leaves a screen that fills the window. It points to where reading begins.</summary>
public sealed class BackButton() : IconButton(LocalizationManager.IsRightToLeft ? "icon-arrow-right" : "icon-arrow-left", Tone.White, 104);
