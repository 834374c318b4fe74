namespace Brelta.Client;

/// <summary>Who asks for the loading overlay. It stays up while anybody does.</summary>
public enum LoadingSource
{
    CosmeticServerLoad = 0,
    CosmeticAddressableLoad = 1,
    Friends = 2,
    Groups = 3,

    /// <summary>The connection is lost: outside a match it covers everything and shows how far reconnecting is.</summary>
    Network = 4,

    PlayerData = 5,
    Inventory = 6,
    Chat = 7,
    Daily = 8,
    Notif = 9,
    GameReconnect = 10,
    MatchRejoinPending = 11,
    Popup = 12,
    Other = 13,

    /// <summary>A panel that loads while it opens; the back key waits for it.</summary>
    Panel = 14,

    GameStartInReconnect = 15,
    ConnectionService = 16,
    Achieve = 17,
    Discount = 18,
    GameStart = 19,
    Puzzle = 20,
    Ad = 21,
}
