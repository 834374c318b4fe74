/*
 * Sends chat through the party's network manager instead of a seat, since the players have none
 * here yet. Sent and received messages both go through the RecieveMessage overload without a seat
 * into the shared list.
 */
namespace Brelta.Client;

/// <summary>The chat of a match, for a party that still waits for it.</summary>
public sealed class MatchMakingGameChatPanel : GameChatPanel
{
    readonly PartyNetworkGameManager partyNetworkGameManager = ServiceLocator.Get<PartyNetworkGameManager>();

    static PlayerInfo Me => ServiceLocator.Get<AllData>().thisPlayer ?? new PlayerInfo();

    protected override void SendChat(string text)
    {
        var me = Me;
        partyNetworkGameManager.SendChat(text, me.playerName ?? "", me.UserId ?? "");
        // The own message is added here directly, marked as this player's, so it shows without
        // waiting for the network.
        RecieveMessage(text, me.playerName ?? "", me, isThisPlayer: true);
    }

    public void RecieveMessage(string text, string playerName, PlayerInfo? info, bool isThisPlayer) => AddMessage(text, playerName, info, seat: null, isThisPlayer);
}
