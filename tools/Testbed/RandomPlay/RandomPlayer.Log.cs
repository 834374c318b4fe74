using Brelta.Client;

namespace Brelta.Testbed;

// Every error that the game logs is a fault, but for the few that it writes on purpose.
sealed partial class RandomPlayer
{
    /// <summary>Within so many seconds every call that was under way has been given up.</summary>
    const double MaxCallSeconds = 30;

    const string EmptyInput = "[ChatPopup] text is null";

    /// <summary>How the lines for a lost socket and a failed call begin. They pass only where the line was really gone, or has lost answers.</summary>
    static readonly string[] withoutServer =
    [
        "[NetworkGameManager] Socket is null when trying to send match state!",
        "[NetworkGameManager] Socket is not connected when trying to send match state!",
        "[GamePassPopup] exception while setting pass data: the table or the player's record is missing",
        "[DailyRewardPopup] Failed to fetch daily rewards data",
        "[DailyRewardPopup] Failed to claim daily reward: RPC call returned null",
        "[ComebackRewardPopup] Failed to claim comeback reward: Unknown error",
        "[MatchFound] Timed out waiting for opcode 0 after 20s. Leaving matchmaking.",
    ];

    double lineLostAt = double.NegativeInfinity;

    public void ReadLog()
    {
        if (trouble is Trouble.Cut or Trouble.Silent || Game.Line.SpoilsAnswers > 0)
            lineLostAt = Now;
        foreach (var (level, text) in Game.Lines)
        {
            if (level != LogLevel.Info)
                Tell($"logs {text}");
            if (level == LogLevel.Error && !IsMeant(text))
                run.Fail($"{Game.Name} logs {text}");
        }

        Game.Lines.Clear();
    }

    bool IsMeant(string error) => error == EmptyInput
        || (Array.Exists(withoutServer, line => error.StartsWith(line, StringComparison.Ordinal))
        && (Now - lineLostAt < MaxCallSeconds || !run.World.Devices.Contains(Game) || !Game.Get<ConnectionService>().IsSocketConnected));
}
