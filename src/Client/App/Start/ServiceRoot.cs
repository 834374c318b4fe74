/*
 * Creates the services that the scenes share, ties them together and registers them in
 * ServiceLocator when a subclass calls BuildServices. Those taken from Host.Own exist as soon as
 * the node does, while the others are made anew by each call. The call first constructs, then
 * initializes, then registers, so that what others look up is already wired.
 */
namespace Brelta.Client;

/// <summary>Builds the services of the game and makes them known, always in the same order.</summary>
public abstract class ServiceRoot : Node
{
    // These live as long as the game; every scene works on the same ones.
    protected readonly NetworkGameManager gameService = Host.Own<NetworkGameManager>();
    protected readonly GameValueConfig gameValueConfig = Host.Own<GameValueConfig>();
    protected readonly PartyNetworkGameManager partyService = Host.Own<PartyNetworkGameManager>();
    protected readonly PartyDataHandler partyDataService = Host.Own<PartyDataHandler>();
    protected readonly TutorialState tutorialState = Host.Own<TutorialState>();

    /// <summary>
    /// Null until BuildServices has run, so a subclass calls that before it touches any of these.
    /// </summary>
    protected NotificationSerives? notificationService;
    protected GoogleAccountHandler? accountHandler;
    protected AllData? allData;

    public ConnectionService? connectService { get; private set; }

    public ServerHandler? handler { get; private set; }

    /// <summary>
    /// GameMockAssigner passes null for the voice settings, which only go on to ConnectionService.
    /// </summary>
    protected void BuildServices(VoiceAppSettings? voiceAppSettings)
    {
        var staticData = new StaticData();
        var loader = new Loader(staticData);
        var connection = new NakamaConnection();
        handler = new ServerHandler(connection, staticData);
        var currencies = new CurrencyUIHolder();
        accountHandler = Host.Own<GoogleAccountHandler>();
        accountHandler.Configure();
        notificationService = new NotificationSerives();
        allData = new AllData(loader, handler, partyService);
        allData.LoadNewCosmeticNotifyFromPrefs();
        allData.LoadCollectionCelebrationNotifyFromPrefs();
        connectService = new ConnectionService(allData, handler, gameService, partyService, connection, loader, staticData, voiceAppSettings);

        // ConnectionService takes gameService in its constructor, and gameService needs
        // ConnectionService in return. Initialize closes this circle, so it has to follow the
        // constructions above.
        gameService.Initialize(connection, handler, connectService, partyService);
        partyDataService.Initialize(handler, allData, connection);
        partyService.Initialize(connection, handler, gameService, partyDataService);
        allData.PlayerChanged += gameService.FollowAccount;
        // The lambda asks gameService each time it is called, so the host sees the present state
        // and not that of the start.
        Host.IsAwaited = () => gameService.IsAwaited;

        ServiceLocator.Register(loader);
        ServiceLocator.Register(gameValueConfig);
        ServiceLocator.Register(tutorialState);
        ServiceLocator.Register(accountHandler);
        ServiceLocator.Register(currencies);
        ServiceLocator.Register(handler);
        ServiceLocator.Register(connection);
        ServiceLocator.Register(allData);
        ServiceLocator.Register(staticData);
        ServiceLocator.Register(gameService);
        ServiceLocator.Register(partyService);
        ServiceLocator.Register(partyDataService);
        ServiceLocator.Register(connectService);
        ServiceLocator.Register(notificationService);
    }
}
