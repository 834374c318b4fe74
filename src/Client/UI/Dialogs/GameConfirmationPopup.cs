namespace Brelta.Client;

/// <summary>Asks before something happens in a match. Closing it means no.</summary>
public sealed class GameConfirmationPopup : ConfirmationPopup
{
    /// <summary>Whether it asks about leaving, which nobody needs to answer after the match.</summary>
    public bool AsksToLeave { get; set; }
}
