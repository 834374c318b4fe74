namespace Brelta.Client;

/// <summary>The same chat for a party that waits for its match.</summary>
public sealed class MatchMakingGameChatPanel : GameChatPanel
{
    readonly PartyNetworkGameManager partyNetworkGameManager = ServiceLocator.Get<PartyNetworkGameManager>();

    static PlayerInfo Me => ServiceLocator.Get<AllData>().thisPlayer ?? new PlayerInfo();

    protected override void SendChat(string text)
    {
        var me = Me;
        partyNetworkGameManager.SendChat(text, me.playerName ?? "", me.UserId ?? "");
        RecieveMessage(text, me.playerName ?? "", me, isThisPlayer: true);
    }

    public void RecieveMessage(string text, string playerName, PlayerInfo? info, bool isThisPlayer) => AddMessage(text, playerName, info, seat: null, isThisPlayer);
}
