namespace Brelta.Client;

/// <summary>The home screen of a connected player.</summary>
public partial class HomePanel : Panel
{
    /// <summary>Logged once the screen has been drawn with the player's data. The bench waits for it.</summary>
    public const string FilledLogLine = "The home screen is filled.";

    readonly ProfileHolder profileHolder = new();
    readonly Pill coins = new("coin") { Width = 280 };
    readonly Pill gems = new("gem") { Width = 240 };
    readonly Village village = new() { Grow = 1 };

    // AWAITS home: the real screen, with its top bar, buttons, badges and opening sequence.
    public HomePanel() => Add(
        new Background(Background.Home),
        new Column
        {
            Padding = new Edges(36, 36, 36, 96),
            Gap = 18,
            Children =
            [
                new Row { Along = Align.Fill, Children = [profileHolder, new IconButton("gear", Tone.White, 104) { Pressed = Open<SettingPopup> }] },
                new Row { Gap = 20, Children = [coins, gems] },
                new GameLogo { Height = 250 },
                village,
                new Column
                {
                    Padding = new Edges(96, 0),
                    Gap = 30,
                    Children =
                    [
                        new Button("home.play", Tone.Green, "die", ButtonSize.Large) { Pressed = Open<OfflineGamePopup> },
                        new Button("home.game_tutorial", Tone.Gold, "graduation-cap") { Pressed = Open<TutorialChoosePopup> },
                    ],
                },
            ],
        });

    public override bool IsHome => true;

    // AWAITS home: true only when its opening sequence has filled it.
    public bool InitialLoadComplete => true;

    static void Open<T>() where T : Popup => ClientCoordinator.Instance?.OpenPopup<T>();

    public override void OnOpen()
    {
        base.OnOpen();
        if (ServiceLocator.TryGet<AllData>(out var data))
        {
            SetPlayerData(data.thisPlayer);
            if (data.HasEnteredGameAtLeastOnce && data.IsNewUser)
                data.SetNewUserEntered();
        }

        if (ServiceLocator.TryGet<ConnectionService>(out var connection) && connection.IsSocketConnected)
            Host.Run(connection.FetchAndShowWhenReturnedFromGame);
        if (LevelUpChecker.HasPendingLevelUpPopup())
            LevelUpChecker.Instance?.StartCheking();
    }

    protected override void PlayOpenAnimation() => village.Arrive();

    public void SetPlayerData(PlayerInfo? player)
    {
        if (player is null)
            return;
        profileHolder.SetData(player);
        (coins.Counter.Value, gems.Counter.Value) = (player.coin, player.gem);
        Run(async () =>
        {
            await NextFrame();
            Log.Info(nameof(HomePanel), FilledLogLine);
        });
    }

    // AWAITS home: the buttons and badges that these refresh.
    /// <summary>The player may look for an online match again.</summary>
    public static void NotifyOnlineMatchmakingFlowEnded() { }

    public Task UpdateFreeGifts() => Task.CompletedTask;

    public void RefreshTournamentAndStoreDiscountButtons() { }

    public void RefreshIranTourismBadge() { }
}
