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

    public static List<MatchFoundPlayerSlotData> FromGamePlayers(IEnumerable<GamePlayerInfo> seats, MatchFoundTransitionMode mode)
    {
        var localUserId = ServiceLocator.Get<AllData>().thisPlayer?.UserId;
        return
        [
            .. from seat in seats
               orderby seat.playerIndex
               let color = mode == MatchFoundTransitionMode.TwoVsTwo ? TeamColor(seat) : seat.playerColorType
               where color != PlayerColorType.None
               select new MatchFoundPlayerSlotData(seat.playerInfo, color, seat.playerIndex, IsLocalPlayer(seat, localUserId)),
        ];
    }

    static PlayerColorType TeamColor(GamePlayerInfo seat) =>
        TwoVsTwoTeamSides.ToTeamColor(TwoVsTwoTeamSides.ResolveAuthoritativeTeamSide(seat.side, seat.globalSeatIndex));

    /// <summary>The first seat is that of this device, also where nobody has an account.</summary>
    static bool IsLocalPlayer(GamePlayerInfo seat, string? localUserId) => seat.playerIndex == 0
        || !string.IsNullOrEmpty(localUserId) && string.Equals(seat.playerInfo.UserId, localUserId, StringComparison.OrdinalIgnoreCase);

    /// <summary>One player, or none, for each of <see cref="CornerPositions"/>.</summary>
    public static IReadOnlyList<MatchFoundPlayerSlotData?> OrderForLocalBottomLeft(IReadOnlyList<MatchFoundPlayerSlotData> slots, MatchFoundTransitionMode mode)
    {
        var seats = mode == MatchFoundTransitionMode.TwoVsTwo ? SeatTeamsAlternately(slots) : slots;
        var local = Math.Max(0, seats.ToList().FindIndex(slot => slot.IsLocal));
        var clockwise = seats.Skip(local).Concat(seats.Take(local)).ToList();
        return mode == MatchFoundTransitionMode.TwoPlayer && clockwise.Count == 2
            ? [clockwise[0], null, clockwise[1], null]
            : [.. Enumerable.Range(0, CornerPositions.Count).Select(clockwise.ElementAtOrDefault)];
    }

    /// <summary>Partners face each other. Some lists name one team after the other.</summary>
    static IReadOnlyList<MatchFoundPlayerSlotData> SeatTeamsAlternately(IReadOnlyList<MatchFoundPlayerSlotData> slots)
    {
        var isInBlocks = slots.Count == 4 && slots[0].Color == slots[1].Color && slots[2].Color == slots[3].Color && slots[0].Color != slots[2].Color;
        return isInBlocks ? [slots[0], slots[2], slots[1], slots[3]] : slots;
    }
}
