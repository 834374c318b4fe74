namespace Brelta.Client;

/// <summary>What the operator decides about the game from outside, and the comparison in which this device takes part.</summary>
public interface IRemoteConfigs
{
    bool IsReady { get; }

    /// <summary>Null when nothing was decided under this key.</summary>
    string? Find(string key);

    /// <summary>All of them, "{}" when there are none.</summary>
    string AsJson { get; }

    /// <summary>The comparison and the side on which this device is; both empty while it takes part in none.</summary>
    string AbTestId { get; }

    string AbVariantId { get; }

    event Action Updated;
}
