namespace Brelta.Client;

/// <summary>How far a player is on the way to the next level.</summary>
public readonly record struct LevelProgress(int Xp, int Threshold, int Level)
{
    public static LevelProgress Of(PlayerInfo player) => new(player.xp, player.levelUpThreshold, player.level);

    public float Share => Threshold < 1 ? 0 : Math.Clamp(Xp / (float)Threshold, 0, 1);
}
