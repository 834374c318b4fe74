namespace Brelta.Client;

/// <summary>The preview of a player's clan during a match. It lies in the top layer while the turn goes on.</summary>
public sealed class GameGroupProfilePopup_NonMemberView : GroupProfilePopup_NonMemberView;
