namespace Brelta.Client;

/// <summary>The rules of the game and of its players' data.</summary>
public sealed class PrivacyPopup() : RulesPopup("settings.rules", "scroll");
