using Slot = Brelta.Client.MatchFoundPlayerSlotData;

namespace Brelta.Client;

/// <summary>Decides who stands in which corner while a match begins. The player of this device is always at the bottom left.</summary>
public static class MatchFoundTransitionDataFactory
{
    /// <summary>The corners clockwise. An ordered list of players fills them in this order.</summary>
    public static readonly IReadOnlyList<HolderPosition> CornerPositions =
        [HolderPosition.BottomLeft, HolderPosition.TopLeft, HolderPosition.TopRight, HolderPosition.BottomRight];

    public static MatchFoundTransitionMode ResolveMode(GameMode mode, int playerCount) => mode switch
    {
        GameMode.Online2Vs2 or GameMode.FakeOnline2Vs2Player => MatchFoundTransitionMode.TwoVsTwo,
        GameMode.OfflineBot or GameMode.OfflinePlayer when playerCount == 2 => MatchFoundTransitionMode.TwoPlayer,
        _ => MatchFoundTransitionMode.FourPlayer,
    };

    public static string? ResolveLocalUserId() => ServiceLocator.Get<AllData>().thisPlayer?.UserId;

    public static List<Slot> FromGamePlayers(IEnumerable<GamePlayerInfo>? seats, MatchFoundTransitionMode mode)
    {
        var localUserId = ResolveLocalUserId();
        return
        [
            .. from seat in seats ?? []
               orderby seat.playerIndex
               let color = mode == MatchFoundTransitionMode.TwoVsTwo ? TeamColor(seat) : seat.playerColorType
               where color != PlayerColorType.None
               select CreateSlot(seat, color, localUserId),
        ];
    }

    public static Slot CreateSlot(GamePlayerInfo seat, PlayerColorType color, string? localUserId) =>
        new(seat.playerInfo, color, seat.playerIndex, IsLocalPlayer(seat, localUserId));

    static PlayerColorType TeamColor(GamePlayerInfo seat) =>
        TwoVsTwoTeamSides.ToTeamColor(TwoVsTwoTeamSides.ResolveAuthoritativeTeamSide(seat.side, seat.globalSeatIndex));

    /// <summary>The first seat is that of this device, also where nobody has an account.</summary>
    public static bool IsLocalPlayer(GamePlayerInfo seat, string? localUserId) => seat.playerIndex == 0
        || (!string.IsNullOrEmpty(localUserId) && string.Equals(seat.playerInfo.UserId, localUserId, StringComparison.OrdinalIgnoreCase));

    public static int FindLocalPlayerIndex(IReadOnlyList<Slot> slots) => Math.Max(0, slots.ToList().FindIndex(slot => slot.IsLocal));

    /// <summary>The players in the order of <see cref="CornerPositions"/>. Corners beyond its end stay empty, too.</summary>
    public static IReadOnlyList<Slot?> OrderForLocalBottomLeft(IReadOnlyList<Slot>? slots, MatchFoundTransitionMode mode) => mode switch
    {
        _ when slots is null or [] => [],
        MatchFoundTransitionMode.TwoPlayer => OrderForTwoPlayerOffline(slots),
        MatchFoundTransitionMode.TwoVsTwo => OrderTwoVsTwoForLocalBottomLeft(slots),
        _ => ClockwiseFromLocal(slots),
    };

    /// <summary>The two face each other across the table.</summary>
    public static IReadOnlyList<Slot?> OrderForTwoPlayerOffline(IReadOnlyList<Slot> slots)
    {
        var local = FindLocalPlayerIndex(slots);
        return [slots.ElementAtOrDefault(local), null, slots.ElementAtOrDefault(local == 0 ? 1 : 0), null];
    }

    public static IReadOnlyList<Slot> OrderTwoVsTwoForLocalBottomLeft(IReadOnlyList<Slot> slots) => ClockwiseFromLocal(NormalizeTwoVsTwoSeatOrder(slots));

    static IReadOnlyList<Slot> ClockwiseFromLocal(IReadOnlyList<Slot> slots)
    {
        var local = FindLocalPlayerIndex(slots);
        return [.. slots.Skip(local).Concat(slots.Take(local)).Take(CornerPositions.Count)];
    }

    /// <summary>Partners face each other. Some lists name one team after the other.</summary>
    public static IReadOnlyList<Slot> NormalizeTwoVsTwoSeatOrder(IReadOnlyList<Slot> slots) =>
        IsGroupedTwoVsTwoTeamBlocks(slots) ? InterleaveTwoVsTwoTeams([slots[0], slots[1]], [slots[2], slots[3]]) : [.. slots];

    public static bool IsGroupedTwoVsTwoTeamBlocks(IReadOnlyList<Slot> slots) =>
        slots.Count == 4 && slots[0].Color == slots[1].Color && slots[2].Color == slots[3].Color && slots[0].Color != slots[2].Color;

    public static IReadOnlyList<Slot> InterleaveTwoVsTwoTeams(IReadOnlyList<Slot> first, IReadOnlyList<Slot> second) =>
        [.. first.Index().Concat(second.Index()).OrderBy(entry => entry.Index).Select(entry => entry.Item)];
}
