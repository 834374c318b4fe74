using System.Numerics;

namespace Brelta.Client;

/// <summary>Stands once in the match scene: flies coins and gems over the board, and clears up when the match is left.</summary>
public sealed class GameUIMatchServices : Node
{
    const int MaxIcons = 10;
    const float Scatter = 150;

    /// <summary>The pictures beside the money, where icons fly from and to.</summary>
    public Image? coinIcon;
    public Image? gemIcon;

    [Spare]
    public static GameUIMatchServices? Instance => Single<GameUIMatchServices>.Current;

    public static GameStickerCatalog StickerCatalog => GameStickerCatalog.Instance;

    public static MenuPanel? SceneMenuPanel => Host.Scenes.Root?.Find<MenuPanel>();

    protected override void OnCreated()
    {
        if (!Single<GameUIMatchServices>.TryClaim(this))
        {
            Destroy();
            return;
        }

        RegisterSceneMenuPanel();
    }

    static void RegisterSceneMenuPanel()
    {
        if (SceneMenuPanel is { } menu)
            GameUICache.RegisterSceneInstance(menu);
        else
            Log.Error(nameof(GameUIMatchServices), "There is no MenuPanel in the \"Game\" scene: it belongs into the board layer.");
    }

    public static void EnsureMenuVisible() => SceneMenuPanel?.Open();

    /// <summary>Loads a scene. On the way home from a match, the match is cleared up first, and friends see that it is over for the player.</summary>
    internal static void LeaveTo(string scene)
    {
        if (ClientCoordinator.IsInGameScene && scene == ClientCoordinator.HomeSceneName)
        {
            PrepareLeaveGameScene();
            ServiceLocator.Get<ConnectionService>().SetReturnedFromGame();
            Run(ServiceLocator.Get<NetworkGameManager>().EndPresence);
        }

        Run(() => Host.Scenes.Load(scene));
    }

    /// <summary>Closes the match's screens for good: no popup is made any more, and those on their way are thrown away.</summary>
    public static void PrepareLeaveGameScene()
    {
        SceneMenuPanel?.CancelPendingHudRestore();
        GameUICache.BeginSceneUnload();
        ReleaseMatchUI();
    }

    public static void ReleaseMatchUI()
    {
        LogManager.Instance?.Reset();
        GameUICache.ReleaseAll();
        StickerCatalog.Clear();
    }

    /// <param name="spawnPoint">A point of the canvas.</param>
    /// <param name="numberSpawn">Below zero they fly from the counter to the point.</param>
    [Spare]
    public void SpawnCoins(Vector2 spawnPoint, int numberSpawn) => SpawnAndMoveElements(coinIcon, spawnPoint, numberSpawn);

    [Spare]
    public void SpawnGems(Vector2 spawnPoint, int numberSpawn) => SpawnAndMoveElements(gemIcon, spawnPoint, numberSpawn);

    [Spare]
    void SpawnAndMoveElements(Image? icon, Vector2 spawnPoint, int numberSpawn)
    {
        if (!icon.IsAlive() || PopupUICanves.instance is not { } canvas)
            return;
        var counter = icon.ScreenRect.Center;
        var (from, to) = numberSpawn > 0 ? (spawnPoint, counter) : (counter, spawnPoint);
        var parent = canvas.GetLayerParent(GameUILayer.Board);
        for (var i = 0; i < Math.Min(Math.Abs(numberSpawn), MaxIcons); i++)
            After(i * 0.02, () => Fly(icon, parent, from, to));
    }

    [Spare]
    static void Fly(Image template, Node parent, Vector2 from, Vector2 to)
    {
        var icon = parent.Add(new Image { Picture = template.Picture, Place = Place.Center(template.Size.X, template.Size.Y) });
        icon.Offset = icon.OffsetAt(from);
        var (sin, cos) = MathF.SinCos(Host.Random.NextSingle() * MathF.Tau);
        var aside = new Vector2(cos, sin) * Scatter * Host.Random.NextSingle();
        icon.MoveTo(icon.OffsetAt(from + aside), 0.1).Then(() =>
            icon.MoveTo(icon.OffsetAt(to), 0.4).After(0.3).Then(icon.Destroy));
    }
}
