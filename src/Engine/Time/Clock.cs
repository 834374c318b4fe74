namespace Brelta.Engine;

/// <summary>Which of the two clocks a timer or tween follows.</summary>
public enum ClockKind
{
    /// <summary>Stops while the game is frozen (<see cref="Clock.Scale"/> 0).</summary>
    Game,

    /// <summary>Always goes on.</summary>
    Real,
}

/// <summary>
/// The time of the running game, in seconds since its start. It moves once a frame and is moved by the host,
/// so a test can play ten minutes in a blink. Nothing in the game asks the system for the time that passed.
/// </summary>
public sealed class Clock
{
    public double Game { get; private set; }

    public double Real { get; private set; }

    /// <summary>Speed of game time: 1 as usual, 0 frozen.</summary>
    public float Scale { get; set; } = 1;

    public long Frame { get; private set; }

    /// <summary>Date and time as the player's device knows them, moving with <see cref="Real"/>.</summary>
    public DateTimeOffset Now => StartedAt.AddSeconds(Real);

    /// <summary>The date at which <see cref="Real"/> was 0. Tests set it to stand on a given day.</summary>
    public DateTimeOffset StartedAt { get; set; } = DateTimeOffset.UtcNow;

    /// <summary>The time zone to which the player's device is set. Without a window it is UTC, so that a test passes anywhere.</summary>
    public TimeZoneInfo TimeZone
    {
        get => field ??= TimeZoneInfo.Local;
        set;
    }

    /// <summary>What a clock on the player's wall shows at a moment.</summary>
    public DateTime ToLocal(DateTimeOffset time) => TimeZoneInfo.ConvertTime(time, TimeZone).DateTime;

    /// <summary>The moment at which the player's clock shows this.</summary>
    public DateTimeOffset FromLocal(DateTime time)
    {
        var shown = DateTime.SpecifyKind(time, DateTimeKind.Unspecified);
        return new DateTimeOffset(shown, TimeZone.GetUtcOffset(shown));
    }

    /// <summary>
    /// How long to wait for a date before looking at it again. A timer stands still while the device sleeps, and the player may change the date.
    /// </summary>
    public double SecondsTowards(DateTimeOffset date) => Math.Clamp((date - Now).TotalSeconds, 0.1, 30);

    public double this[ClockKind kind] => kind == ClockKind.Game ? Game : Real;

    internal void Advance(double real, double game)
    {
        Frame++;
        Real += real;
        Game += game * Scale;
    }
}
