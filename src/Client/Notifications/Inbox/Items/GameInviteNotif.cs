/*
 * Carries a party invitation, whose gameMode decides its row's text, price and level.
 */
namespace Brelta.Client;

public sealed class GameInviteNotif : InboxItem
{
    public string? senderId;
    public string? partyId;
    public GameMode gameMode = GameMode.Online4Player;

    /// <summary>Who invites.</summary>
    public required PlayerInfo playerInfo;
}
