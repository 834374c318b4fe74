/*
 * Decides who counts as one owner and which colour a seat shows. In team mode the colour follows
 * from the side; otherwise it comes from the seat's config, with the number in playerInfo as
 * fallback. Both Apply methods write the config first and then call ShowColor, which passes it on
 * to pawn, die and display.
 */
namespace Brelta.Client;

// The seat's colour and side. Two against two, a seat wears its side's colour and counts as one owner with its partner.
public partial class Player
{
    static bool PlaysInTeams => Manager is { is2Versus2Mode: true };

    /// <summary>
    /// Compares enum values, so it relies on the playable colours lying between Blue and Red in
    /// declaration order.
    /// </summary>
    public static bool IsValidPlayerColor(PlayerColorType color) => color is >= PlayerColorType.Blue and <= PlayerColorType.Red;

    /// <summary>
    /// Null is nobody's partner, so unowned tiles never match; outside team mode a seat matches
    /// only itself.
    /// </summary>
    public bool IsSameTeamAs(Player? other) => other is not null && (other == this
        || (PlaysInTeams && TwoVsTwoTeamSides.AreSameTeam(config.side, config.playerColorType, other.config.side, other.config.playerColorType)));

    /// <summary>Takes on the side that the seating says, and its colour.</summary>
    public void ApplyTwoVsTwoTeamVisuals()
    {
        if (!PlaysInTeams)
            return;
        // The side is settled first, because the next line derives the colour from it.
        config.side = TwoVsTwoTeamSides.ResolveAuthoritativeTeamSide(config.side, config.globalSeatIndex, 0);
        config.playerColorType = TwoVsTwoTeamSides.ToTeamColor(config.side, PlayerColorType.None);
        ShowColor();
    }

    public void ApplyPlayerColorVisuals(PlayerColorType color)
    {
        if (!IsValidPlayerColor(color))
            return;
        config.playerColorType = color;
        // Kept as a number too, which ResolveFourPlayerColor reads when the config's own colour is
        // not valid.
        config.playerInfo.color = (int)color;
        ShowColor();
    }

    void ShowColor()
    {
        pawn.ShowSeat();
        dice.UpdateUI(config.diceConfig);
        dice.Color = Look.Of(config.playerColorType);
        playerDisplay.Live()?.UpdateUI(config);
    }

    public static PlayerColorType ResolveFourPlayerColor(GamePlayerInfo? config)
    {
        if (config is null)
            return PlayerColorType.None;
        if (IsValidPlayerColor(config.playerColorType))
            return config.playerColorType;
        // A cast from int accepts numbers that no colour has, so the result is checked again and
        // becomes None if out of range.
        var recorded = (PlayerColorType)config.playerInfo.color;
        return IsValidPlayerColor(recorded) ? recorded : PlayerColorType.None;
    }

    [Spare]
    public PlayerColorType GetResolvedPlayerColor() => PlaysInTeams ? config.playerColorType : ResolveFourPlayerColor(config);

    /// <summary>The colour in which a seat marks its tiles.</summary>
    public static PlayerColorType ResolveTileOwnerMarkColor(GamePlayerInfo? config) => config is not null && PlaysInTeams
        ? TwoVsTwoTeamSides.ToTeamColor(config.side, config.playerColorType)
        : ResolveFourPlayerColor(config);

    public PlayerColorType GetTileOwnerMarkColor() => ResolveTileOwnerMarkColor(config);
}
