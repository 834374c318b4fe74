namespace Brelta.Client;

/// <summary>A player as a device alone could keep one. The account's own figures are <see cref="PlayerInfo"/>.</summary>
[Spare]
public sealed class PlayerData
{
    public string playerName = "";
    public int money = 21;
    public int gem = 21;
    public int xp;
    public int level;
    public int cup;
    public int NumberGamesPlayed;
    public int NumberGamesWon;
    public int avatarConfig;
    public int diceConfig;
    public int pawnConfig;
}
