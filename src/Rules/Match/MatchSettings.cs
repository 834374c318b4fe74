namespace Brelta.Rules;

/// <summary>Times that device and server must agree on.</summary>
public sealed record MatchSettings
{
    static readonly Lazy<MatchSettings> shipped = new(() => GameData.Read("match", GameDataJson.Default.MatchSettings));

    public static MatchSettings Shipped => shipped.Value;

    /// <summary>How long a seat may think before its turn is settled for it.</summary>
    public required float TurnSeconds { get; init; }

    public required float JailBarsSeconds { get; init; }
}
