namespace Brelta.Client.Tests;

/// <summary>A match scene with everything around the board, at which nobody plays by themselves.</summary>
sealed class TableFixture : HeadlessHost
{
    public TableFixture(GameMode mode, int side = TwoVsTwoTeamSides.Blue) : base(seed: 1)
    {
        Own<GameState>().gameMode = mode;
        OfflineServices.Start(seats: Enumerable.Range(0, 4).Select(index => new GamePlayerInfo
        {
            playerIndex = index,
            globalSeatIndex = index,
            side = index % 2 == 0 ? side : 3 - side,
            playerColorType = (PlayerColorType)(index + 1),
            playerInfo = new PlayerInfo { UserId = $"person{index}", playerName = $"Person {index}", coin = 500, gem = 20 },
        }));
        Scenes.Register("Game", () => new GameScene());
        Scenes.Register("Home", () => new SceneUI());
        Scenes.Load("Game");
        PlayUntil(() => GameManager.Instance is { thisPlayer: not null });
    }

    public static GameManager Manager => GameManager.Instance!;

    public static Player Seat(int index) => Manager.playerList[index];

    public static PlayerDisplay Card(int index) => Seat(index).playerDisplay!;

    /// <summary>The bills in flight or on a pile, by their middles on the canvas.</summary>
    public System.Numerics.Vector2[] Bills => [.. Root.FindAll<Bill>().Select(bill => bill.ScreenRect.Center)];
}
