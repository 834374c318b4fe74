namespace Brelta.Client;

/// <summary>Asks before something happens in a match. Closing it means no.</summary>
public sealed class GameConfirmationPopup : ConfirmationPopup;
