namespace Brelta.Server;

public sealed class ServerSettings
{
    /// <summary>Signs the tokens; at least 32 bytes.</summary>
    public required byte[] SigningKey { get; init; }

    /// <summary>Hears of every handler that broke down and of everything that nobody answers.</summary>
    public required Action<string> Report { get; init; }

    /// <summary>What a client has to show at its login.</summary>
    public string ServerKey { get; set; } = "";

    public TimeSpan TokenLifetime { get; set; } = TimeSpan.FromSeconds(60);

    public TimeSpan RefreshTokenLifetime { get; set; } = TimeSpan.FromHours(1);

    /// <summary>How hard the hash of a chosen password is to compute; more than 1.</summary>
    public int PasswordRounds { get; init; } = 210_000;

    /// <summary>A real run has <see cref="MadeUpPlayers"/>; a test has only the people whom it makes, unless it sets this.</summary>
    public bool HasMadeUpPlayers { get; set; }

    /// <summary>Takes the text messages that a real server would send, and refuses one that nobody could read. While it is null, no phone can be proved.</summary>
    public Action<TextMessage>? SendText { get; set; }

    /// <summary>Where the door of the <see cref="VoiceRooms"/> is; 0 when there is none.</summary>
    public int VoicePort { get; set; }

    public ServerContent Content { get; init; } = new();

    /// <summary>Beside those of this project, which are found by themselves.</summary>
    public List<Type> MoreFeatures { get; } = [];
}
