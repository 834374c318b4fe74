namespace Brelta.Client;

public static class TeamSeats
{
    extension(TwoVsTwoTeamSides)
    {
        /// <summary>Gives every seat of a two-against-two match its side, and the side's colour.</summary>
        public static void ApplyTeamColorsToGamePlayers(IEnumerable<GamePlayerInfo> infos)
        {
            foreach (var info in infos)
            {
                info.side = TwoVsTwoTeamSides.ResolveAuthoritativeTeamSide(info.side, info.globalSeatIndex);
                info.playerColorType = TwoVsTwoTeamSides.ToTeamColor(info.side);
            }
        }
    }
}
