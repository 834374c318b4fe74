namespace Brelta.Client;

/// <summary>
/// The event bus: what the server tells unasked reaches the screens through here, one event for each kind of record.
/// A subscription outlives scenes, so a screen ends its own when it goes.
/// </summary>
public static class NakamaEvent<T>
{
    sealed class Subscribers
    {
        public Action<T>? All;
    }

    static Subscribers Current => Host.Current.Own<Subscribers>();

    [Spare]
    public static event Action<T> On
    {
        add => Subscribe(value);
        remove => Unsubscribe(value);
    }

    public static void Subscribe(Action<T> handler) => Current.All += handler;

    public static void Unsubscribe(Action<T> handler) => Current.All -= handler;

    public static void Publish(T msg) => Current.All?.Invoke(msg);
}
