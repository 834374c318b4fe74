namespace Brelta.Client;

/// <summary>
/// The events of the attribution service. The service gives each an identifier of its own; a sink that talks to one
/// knows them from the operator's settings.
/// </summary>
public static class AttributionTokens
{
    public const string TOKEN_GAME_START = "GAME_START";
    public const string TOKEN_GAME_END = "GAME_END";
    public const string TOKEN_COSMETIC_BUY = "COSMETIC_BUY";
    public const string TOKEN_FEATURE_BUY = "FEATURE_BUY";
    public const string TOKEN_REWARD = "REWARD";
    public const string TOKEN_TUTORIAL_START = "TUTORIAL_START";
    public const string TUTORIAL_STEP_TOKEN = "TUTORIAL_STEP";
    public const string TOKEN_TUTORIAL_COMPLETE = "TUTORIAL_COMPLETE";
    public const string TOKEN_MATCHMAKING_START = "MATCHMAKING_START";
    public const string TOKEN_MATCH_FOUND = "MATCH_FOUND";
    public const string TOKEN_MATCH_CANCEL = "MATCH_CANCEL";
    public const string TOKEN_PARTY_MATCH_START = "PARTY_MATCH_START";
    public const string TOKEN_AD_CLICK = "AD_CLICK";
    public const string TOKEN_AD_COMPLETE = "AD_COMPLETE";
    public const string TOKEN_DIRECT_CHAT = "DIRECT_CHAT";
    public const string TOKEN_JOIN_CLAN = "JOIN_CLAN";
    public const string TOKEN_SEND_REQUEST = "SEND_REQUEST";
    public const string TOKEN_ACCEPT_REQUEST = "ACCEPT_REQUEST";
    public const string TOKEN_REJECT_REQUEST = "REJECT_REQUEST";
}
