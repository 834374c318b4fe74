namespace Brelta.Server;

/// <summary>
/// One area of what the server does. Every class that derives from this is made once for each server, and its marked methods
/// (<see cref="HandlerAttribute"/>) are found by themselves. The server is not there yet in a constructor: use
/// <see cref="ServerStarted"/>.
/// </summary>
public abstract class Feature
{
    public GameServer Server { get; internal set; } = null!;

    public virtual Schema? Tables => null;

    protected Database Db => Server.Db;

    protected Accounts Accounts => Server.Accounts;

    protected Sockets Sockets => Server.Sockets;

    protected Notices Notices => Server.Notices;

    protected ServerContent Content => Server.Content;

    protected Random Random => Server.Random;

    protected DateTimeOffset Now => Server.Now;

    /// <summary>For what waits in memory; see <see cref="GameServer.SteadyNow"/>.</summary>
    protected DateTimeOffset SteadyNow => Server.SteadyNow;

    protected long UnixNow => Now.ToUnixTimeSeconds();

    /// <summary>In Tehran, where the game's days turn.</summary>
    protected DateOnly Today => Tehran.DayOf(Now);

    /// <summary>Whether something that can be had once a day is taken. A clock that was far ahead at that time locks nothing.</summary>
    protected bool IsTaken(DateOnly takenOn) => takenOn == Today || takenOn == Today.AddDays(1);

    /// <summary>The end of a pause that lasts so long. One that is further ahead was set by a wrong clock, and is over.</summary>
    protected long EndOfPause(long storedEnd, long pauseSeconds) => storedEnd > UnixNow + pauseSeconds ? UnixNow : storedEnd;

    protected T Get<T>() where T : Feature => Server.Get<T>();

    protected string NewId() => Server.NewId();

    protected T Raise<T>(T happening) where T : notnull => Server.Raise(happening);

    protected ServerTimer After(double seconds, Action call) => Server.AtSteady(SteadyNow.AddSeconds(seconds), call);
}
