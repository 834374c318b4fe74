using System.Diagnostics.CodeAnalysis;

namespace Brelta.Client;

/// <summary>
/// Where screens find the services that the start of the game built. Each running game has its own set;
/// a service is found under exactly the class it was registered with.
/// </summary>
public static class ServiceLocator
{
    sealed class Services : Dictionary<Type, object?>;

    static Services All => Host.Current.Own<Services>();

    public static void Register<T>(T service) => All[typeof(T)] = service;

    public static T Get<T>() =>
        All.TryGetValue(typeof(T), out var service) ? (T)service! : throw new InvalidOperationException($"Service of type {typeof(T).FullName} not registered.");

    public static bool TryGet<T>([MaybeNullWhen(false)] out T service)
    {
        var found = All.TryGetValue(typeof(T), out var value);
        service = found ? (T)value! : default;
        return found;
    }

    public static bool HasService<T>() => All.ContainsKey(typeof(T));

    [Spare]
    public static void Clear() => All.Clear();
}
