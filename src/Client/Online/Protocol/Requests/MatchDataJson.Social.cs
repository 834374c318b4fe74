/*
 * Writes stickers, thrown items, chat and the messages of a party as flat payloads. The match
 * messages end with the id of the user who acts, with null turned into an empty text. Party lists
 * have no names for their members: the key is the position, counted from 0.
 */
using System.Globalization;

namespace Brelta.Client;

// What players tell each other, in a match and in a party.
public static partial class MatchDataJson
{
    public static string SendSicker(int stickerId, StickerPanel.StickerType stickerType, string? userId) =>
        Flat.With("stickerId", stickerId).With("stickerType", stickerType.ToString()).User(userId);

    public static string SendThrowingItem(int itemId, string? targetUserId, string? userId) =>
        Flat.With("itemId", itemId).With("targetUserId", targetUserId ?? "").User(userId);

    public static string SendChatMessage(string text, int senderPlayerId, string? userId) =>
        Flat.With("text", text).With("senderPlayerId", senderPlayerId).User(userId);

    /// <summary>
    /// The flag goes out as "True" or "False", because it is made a text first; passing the bool
    /// itself would send "1" or "0".
    /// </summary>
    public static string SetTalking(bool isTalking, string? userId) => Flat.With("isTalking", isTalking.ToString()).User(userId);

    /// <summary>
    /// A null user id stays null here, since the key is set directly.
    /// </summary>
    public static string PartyChatData(string? playerName, string? text, string? userId) =>
        Flat.With("playerName", playerName).With("userId", userId).With("text", text);

    public static string PartyMatchId(string? matchId, IEnumerable<string?> playerIds) => ByPosition(playerIds).With("matchId", matchId);

    public static string PartyPlayersInfo(IEnumerable<string?> playerIds) => ByPosition(playerIds);

    [Spare]
    public static string PartyPlayerMembers(IEnumerable<string?> playerIds) => ByPosition(playerIds);

    /// <summary>
    /// Two members anna and ben become "0": anna and "1": ben. A null member keeps its key, so
    /// later positions don't shift.
    /// </summary>
    static FlatPayload ByPosition(IEnumerable<string?> playerIds) =>
        playerIds.Index().Aggregate(Flat, (payload, member) => payload.With(member.Index.ToString(CultureInfo.InvariantCulture), member.Item));
}
