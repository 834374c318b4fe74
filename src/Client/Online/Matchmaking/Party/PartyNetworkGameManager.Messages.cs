using System.Globalization;
using System.Text;
using Nakama;

namespace Brelta.Client;

// What the devices of a party tell each other. The server only relays, and says who sent it.
public sealed partial class PartyNetworkGameManager
{
    /// <summary>The members' records, for the pictures and names in the chat.</summary>
    readonly Dictionary<string, PlayerInfo> playerMembersInfo = [];

    /// <summary>Says something to the others of the party; nothing without one.</summary>
    public void SendChat(string text, string playerName, string userId) =>
        Host.Run(() => Send(PartyOpcodes.chatMessage, MatchDataJson.PartyChatData(playerName, text, userId)));

    Task SendPlayersData() => Send(PartyOpcodes.playersInfo, MatchDataJson.PartyPlayersInfo(GetOrderedPartyMemberIds()));

    Task Send(long opCode, string json = "") => !connection.HasCreatedParty() ? Task.CompletedTask
        : OnSocket($"Sending op {opCode} failed", socket => socket.SendPartyDataAsync(connection.GetPartyId(), opCode, json));

    /// <summary>A request whose failure is only logged. A lost line is the connection's to tell of.</summary>
    async Task OnSocket(string failure, Func<ISocket, Task> request)
    {
        try
        {
            await request(connection.Socket ?? throw new FrameNotSentException("The socket is not connected."));
        }
        catch (Exception error)
        {
            Log.Warning(Tag, $"{failure}: {error.Message}");
        }
    }

    async Task OnRecievePartyData(IPartyData data)
    {
        if (data.Presence is not { UserId: { Length: > 0 } senderId })
            return;
        var message = FlatMessage.Parse(Encoding.UTF8.GetString(data.Data ?? []));
        if (data.OpCode == PartyOpcodes.chatMessage)
        {
            await RecieveChat(senderId, message);
            return;
        }

        if (data.OpCode == PartyOpcodes.farewell)
        {
            HandlePartyMemberLeft(senderId);
            leaves.Remove(senderId);
            return;
        }

        if (senderId != confirmedLeaderId)
        {
            Log.Warning(Tag, $"Dropped op {data.OpCode}: it is not the leader's.");
            return;
        }

        switch (data.OpCode)
        {
            case PartyOpcodes.matchId:
                await RecieveMatchDataOnFullParty(message);
                break;
            case PartyOpcodes.playersInfo:
                await RecievePartyPresences(MembersIn(message));
                break;
            case PartyOpcodes.startCreatingGame:
                EnterPartyMatchmakingSessionAsMember();
                Lobby?.StartCreatingGameVisual();
                break;
            case PartyOpcodes.startFindingGame when !HasItsMatch:
                EnterPartyMatchmakingSessionAsMember();
                Lobby?.StartFindingGameVisual();
                break;
        }
    }

    async Task RecieveChat(string senderId, Dictionary<string, string> message)
    {
        if (Lobby is not { } lobby || message.GetValueOrDefault("text") is not { Length: > 0 } text)
            return;
        var sender = playerMembersInfo.GetValueOrDefault(senderId) ?? await Data.GetPlayerInfo(senderId);
        lobby.Live()?.chatPanel.RecieveMessage(text, sender?.playerName ?? message.GetValueOrDefault("playerName", ""), sender, isThisPlayer: senderId == MyId);
    }

    Task RecieveMatchDataOnFullParty(Dictionary<string, string> message)
    {
        if (HasItsMatch || message.GetValueOrDefault("matchId") is not { Length: > 0 } matchId)
            return Task.CompletedTask;
        // The word that the match is being made comes after its id. Entering only then would call off the join.
        EnterPartyMatchmakingSessionAsMember();
        return networkGameManager.HandleMatchFoundAsync(matchId, MembersIn(message), join: true);
    }

    Task RecievePartyPresences(List<string> members)
    {
        leadersOrder = members;
        Lobby?.LayInPartyOrder();
        return members.FindAll(userId => !partyMembersIds.Contains(userId)) is { Count: > 0 } unseated ? Welcome(unseated) : Task.CompletedTask;
    }

    /// <summary>The ids stand under their places: "0", "1" and so on.</summary>
    static List<string> MembersIn(Dictionary<string, string> message) =>
    [
        .. from entry in message
           let place = int.TryParse(entry.Key, NumberStyles.None, CultureInfo.InvariantCulture, out var number) ? number : -1
           where place >= 0 && entry.Value != ""
           orderby place
           select entry.Value,
    ];
}
