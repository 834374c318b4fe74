namespace Brelta.Client;

/// <summary>The same question, asked in a match.</summary>
public sealed class GameConfirmationPopup : ConfirmationPopup;
