namespace Brelta.Client;

/// <summary>How far a player is on the way to the next level.</summary>
public readonly record struct XpProgress(int Xp, int Threshold, int Level)
{
    public static XpProgress Of(PlayerInfo player) => new(player.xp, player.levelUpThreshold, player.level);

    public float Share => Threshold < 1 ? 0 : Math.Clamp(Xp / (float)Threshold, 0, 1);
}
