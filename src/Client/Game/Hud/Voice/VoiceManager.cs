namespace Brelta.Client;

/// <summary>
/// Keeps the player in the voice room of the match, and opens the microphone while they talk. The match never waits for it:
/// without a voice server nobody is heard, and that is all.
/// </summary>
public sealed partial class VoiceManager : Node
{
    const double MaxPauseSeconds = 30;

    readonly VoiceClient client = new();
    readonly PhotonConnectionLogger logger = new();
    string selfID = "";
    Timer? nextTry;
    double pause = 1;

    public VoiceManager()
    {
        Add(logger);
        client.Connected += OnConnected;
        client.Joined += OnJoinedRoom;
        client.JoinFailed += TryAgain;
        client.Disconnected += OnDisconnected;
        client.SpeakerLinked += OnSpeakerLinked;
        client.SpeakerLeft += ForgetSpeaker;
    }

    /// <summary>The match's id; empty where there is no room to be in.</summary>
    public string RoomName { get; private set; } = "";

    public bool IsConnected => client.State >= VoiceClientState.Connected;

    [Spare]
    public bool IsOk => client.State is VoiceClientState.Connected or VoiceClientState.Joined;

    /// <summary>There is a room to talk in, but no line that leads there: nobody would hear the player.</summary>
    public bool IsOutOfReach => RoomName != "" && !IsConnected;

    public bool IsJoined => client.State == VoiceClientState.Joined;

    public void Setup(string userId, int playerNumber, string roomName)
    {
        selfID = userId;
        RoomName = roomName;
        voiceSuspendedForAppPause = false;
        client.MaxPlayers = playerNumber is >= 1 and <= 3 ? playerNumber : 4;
        Host.Audio.Paused = false;
        Connect();
    }

    public static VoiceAppSettings TryGetVoiceEndpointFromConfig()
    {
        var named = ServiceLocator.Get<AllData>().GetPhotonSetup();
        return new VoiceAppSettings { Server = named.Server.Trim(), Port = named.Port };
    }

    /// <summary>The address is read each time: a server that has started anew may name another.</summary>
    public void Connect()
    {
        if (RoomName != "" && ServiceLocator.Get<AllData>().GetCachedGameInfo() is not { voice_chat_available: false })
            client.Connect(TryGetVoiceEndpointFromConfig());
    }

    public void JoinOrCreateRoom(string roomName)
    {
        if (roomName == "" || IsJoined)
            return;
        RoomName = roomName;
        if (nextTry is not { IsPending: true })
            Run(() => client.Join(FetchPass));
    }

    public void RejoinRoom() => JoinOrCreateRoom(RoomName);

    /// <summary>A call without a socket would put the connection's error on the screen, and that is not for the voice to do.</summary>
    Task<string?> FetchPass() =>
        ServiceLocator.Get<ServerHandler>() is { IsConnected: true } handler ? handler.GetVoicePassAsync(RoomName) : Task.FromResult<string?>(null);

    public void ReconnectVoice()
    {
        if (RoomName == "")
            return;
        Host.Audio.Paused = false;
        Proceed();
    }

    void Proceed()
    {
        if (IsConnected)
            RejoinRoom();
        else
            Connect();
    }

    /// <summary>Connects again, more and more seldom, until it is in the room.</summary>
    void TryAgain()
    {
        nextTry?.Cancel();
        nextTry = After(pause, () =>
        {
            nextTry = null;
            Proceed();
        }, ClockKind.Real);
        pause = Math.Min(2 * pause, MaxPauseSeconds);
    }

    void OnConnected()
    {
        logger.OnConnected();
        logger.OnConnectedToMaster();
        nextTry?.Cancel();
        RejoinRoom();
    }

    void OnJoinedRoom()
    {
        pause = 1;
        PhotonVoicePlayerStates.playerIdMaps[selfID] = new PlayerVoiceData(client.LocalActor);
    }

    void OnDisconnected(string cause)
    {
        logger.OnDisconnected(cause);
        ForgetSpeakers();
        TryAgain();
    }

    public void Disconnect()
    {
        nextTry?.Cancel();
        client.Disconnect();
        ForgetSpeakers();
    }

    /// <summary>Leaves the room for good: nothing leads back into it.</summary>
    public void Leave()
    {
        RoomName = "";
        DisableVoice();
        Disconnect();
    }

    protected override void OnDestroyed() => Leave();
}
