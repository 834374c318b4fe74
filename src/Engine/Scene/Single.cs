namespace Brelta.Engine;

/// <summary>
/// Holds the one instance of a class that others reach by <c>Instance</c>. Each running game has its own,
/// and a destroyed node is never handed out:
/// <code>public static BoardManager? Instance => Single&lt;BoardManager&gt;.Current;</code>
/// </summary>
public static class Single<T> where T : class
{
    sealed class Holder
    {
        public T? Value;
    }

    public static T? Current
    {
        get
        {
            var value = Host.Current.Own<Holder>().Value;
            return value is Node { IsDestroyed: true } ? null : value;
        }
    }

    /// <summary>The newcomer takes the place, whoever had it.</summary>
    public static void Replace(T newcomer) => Host.Current.Own<Holder>().Value = newcomer;

    /// <summary>The first one stays. False when the place is taken; the newcomer then decides what becomes of itself.</summary>
    public static bool TryClaim(T newcomer)
    {
        if (Current is { } present)
            return ReferenceEquals(present, newcomer);
        Replace(newcomer);
        return true;
    }

    public static void Clear() => Host.Current.Own<Holder>().Value = null;
}
