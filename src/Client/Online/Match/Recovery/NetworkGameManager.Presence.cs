/*
 * Keeps participants and seats in step with who is present. A join from the socket lifts the mark
 * of disconnection, but the seat stays a bot's until HandlePlayerIsBack hands it over.
 * Participants are updated even before the game has begun, seats on a join only within it.
 */
using Nakama;

namespace Brelta.Client;

// The others drop out and come back.
public sealed partial class NetworkGameManager
{
    /// <summary>Who has gone is told by the server's seat entries, not by the socket.</summary>
    void OnReceivedMatchPresence(IMatchPresenceEvent change) => Host.Current.Post(() => HandlePlayerJoins(change.Joins ?? []));

    void HandlePlayerJoins(IEnumerable<IUserPresence> joins)
    {
        foreach (var joined in joins)
        {
            if (ParticipantOf(joined.UserId) is { } participant)
            {
                // Worked out before IsInGame is set, which would hide the absence. Someone who was
                // out becomes reconnecting; someone already in keeps the mark as it was.
                participant.isReconnecting = participant.isReconnecting || !participant.IsInGame;
                participant.IsInGame = true;
            }
            if (!InGame || SeatOfUser(joined.UserId) is not { } seat)
                continue;
            seat.isDisconnectedFromGame = false;
            Manager?.SetPlayerDisconnect(seat, disconnect: false);
            Log.Info(Tag, $">>>>>>>player {seat.playerInfo.playerName} has joined again<<<<<<<<<");
        }
    }

    /// <summary>The seat counts as a bot's until its player is back.</summary>
    [Spare]
    public void HandleLeaves(string userId)
    {
        var participant = ParticipantOf(userId);
        var seat = SeatOfUser(userId);
        Log.Info(Tag, $"Player disconnected. UserId='{userId}', Name='{seat?.playerInfo.playerName ?? "?"}', wasAdmin={userId == adminId}");
        participant?.IsInGame = false;
        if (seat is not null)
        {
            seat.isBot = seat.isDisconnectedFromGame = true;
            // A server bot, or a user without a participant, is marked on the seat but not shown
            // as disconnected.
            if (InGame && participant is { serverBot: false })
                Manager?.SetPlayerDisconnect(seat, disconnect: true);
        }

        // Comes after the marking, so that the check already sees the seat as a bot's.
        if (InGame && ServerOrchestratesTurns)
            Manager?.CheckTurnCompletion();
    }

    void HandlePlayerIsBack(string rawJson)
    {
        // An id without a seat changes nothing.
        if (SeatOfUser(FlatMessage.Parse(rawJson).Text("playerId")) is not { } seat)
            return;
        seat.isBot = false;
        ParticipantOf(seat.playerInfo.UserId)?.isReconnecting = false;
        Manager?.SetPlayerDisconnect(seat, disconnect: false);
        Manager?.thisPlayer?.RenewTalkingMark();
    }
}
