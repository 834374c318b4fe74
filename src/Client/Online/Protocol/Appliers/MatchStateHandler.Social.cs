/*
 * Shows stickers, thrown items, chat and talking marks at the seat they come from. Each handler
 * finds the seat that the message names, then checks it against the sender before anything is
 * shown; the first three also drop blocked players through IsWelcome. A blank sender id passes the
 * check, as it stands for the server itself.
 */
namespace Brelta.Client;

// What players send each other. The server passes it on as it is, so nobody is believed who speaks in another's name.
public sealed partial class MatchStateHandler
{
    /// <param name="senderId">Who the server says sent the message; null for its own.</param>
    static bool IsSentBy(Player seat, string? senderId) =>
        string.IsNullOrWhiteSpace(senderId) || senderId.Trim().Equals(seat.GetThisPlayerUserId, StringComparison.OrdinalIgnoreCase);

    static bool IsWelcome(Player seat, string? senderId) => IsSentBy(seat, senderId) && !GameManager.IsBlocked(seat.GetThisPlayerUserId);

    static Player? NamedSeat(IReadOnlyDictionary<string, string> state) =>
        Manager?.FindPlayerByUserId(state.Trimmed(MatchPlayerIdentity.UserIdKey, MatchPlayerIdentity.UserIdSnakeKey));

    public void HandleSendSticker(IReadOnlyDictionary<string, string> state, string? senderId)
    {
        var stickerId = Required(state, "stickerId");
        // The name must match in case; an unknown or absent kind throws before a seat is looked
        // up.
        var kind = Enum.Parse<StickerPanel.StickerType>(state["stickerType"]);
        var seat = SeatOf(state);
        if (IsWelcome(seat, senderId))
            seat.SendSticker(stickerId, kind, serveressage: true);
    }

    public void HandleSendThrowingItem(IReadOnlyDictionary<string, string> state, string? senderId)
    {
        var itemId = Required(state, "itemId");
        var target = state.Trimmed(MatchPlayerIdentity.TargetUserIdKey, MatchPlayerIdentity.TargetUserIdSnakeKey);
        if (target is not null && ResolvePlayer(state) is { } seat && IsWelcome(seat, senderId))
            seat.SendThrowingItem(itemId, target, serveressage: true);
    }

    public void HandleSendChatMessage(IReadOnlyDictionary<string, string> state, string? senderId)
    {
        var text = state["text"];
        // Without a seat under the user id, the number in senderPlayerId decides.
        var seat = NamedSeat(state) ?? Manager?.playerList.Find(player => player.id == state.Int("senderPlayerId"));
        if (seat is not null && IsWelcome(seat, senderId))
            GameUICache.GetOrLoadSync<GameChatPanel>()?.RecieveMessage(text, seat.isThisPlayer, seat.config);
    }

    /// <summary>
    /// A silenced player's mark is passed on as off, whatever the message says.
    /// </summary>
    public void HandleSetTalking(IReadOnlyDictionary<string, string> state, string? senderId)
    {
        string[] keys = ["isTalking", "is_talking", "talking"];
        // With isTalking blank and talking "1", talking is the key that counts; when all three are
        // blank the mark stays as it is.
        if (keys.FirstOrDefault(key => !string.IsNullOrWhiteSpace(state.GetValueOrDefault(key))) is not { } told)
            return;
        // This device shows its own mark already.
        if ((NamedSeat(state) ?? Manager?.FindPlayerByUserId(senderId?.Trim()) ?? ResolvePlayer(state)) is { isThisPlayer: false } seat && IsSentBy(seat, senderId))
            seat.SetTalking(state.Flag(told) && !GameManager.IsSilenced(seat.GetThisPlayerUserId), serveressage: true);
    }
}
