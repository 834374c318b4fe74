/*
 * Turns the marked methods of the features into delegates and finds the right one for a call,
 * message, route or event. GameServer passes its features to Add while it is being built; Bind
 * wraps a method and TryAdd files it in the table for its mark. The lookups for calls, messages
 * and routes try Scripted before those tables, while events go to their listeners alone.
 */
using System.Reflection;
using Handler = System.Func<Brelta.Server.Request, object?>;

namespace Brelta.Server;

/// <summary>Who answers what, collected from the marks on the features' methods.</summary>
public sealed class Handlers
{
    const BindingFlags AllMethods = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>In the order in which they hear of events.</summary>
    internal static IReadOnlyList<Type> BuiltFeatures { get; } =
    [
        .. typeof(Feature).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Feature)) && !type.IsAbstract)
            .OrderBy(type => type.Name, StringComparer.Ordinal),
    ];

    /// <summary>
    /// By id in lower case. Marks that share an id are told apart by a field of the request and its
    /// value.
    /// </summary>
    readonly Dictionary<string, List<(CallAttribute Mark, Handler Answer)>> calls = [];
    readonly Dictionary<string, (string[] Keys, Handler Answer)> messages = [];
    readonly Dictionary<string, Route> routes = [];
    readonly Dictionary<Type, List<Action<object>>> listeners = [];

    internal sealed record Route(string Method, string[] Pattern, Access Access, bool ReadsBody, Handler Answer);

    /// <summary>Answers in place of a handler, or of none: by a call's id, a message's kind, or a route as its mark writes it.</summary>
    public Dictionary<string, Handler> Scripted { get; set; } = new(StringComparer.OrdinalIgnoreCase);

    public IEnumerable<string> CallIds => calls.Keys;

    public IEnumerable<string> MessageKinds => messages.Keys;

    public IEnumerable<string> Routes => routes.Keys;

    internal void Add(Feature feature)
    {
        // Reflection promises no order of methods, so the sort keeps the listeners within a
        // feature in a fixed one.
        foreach (var method in feature.GetType().GetMethods(AllMethods).OrderBy(method => method.MetadataToken))
        {
            foreach (var mark in method.GetCustomAttributes<HandlerAttribute>())
            {
                if (!TryAdd(mark, method, Bind(feature, method)))
                    throw new InvalidOperationException($"{feature.GetType().Name}.{method.Name} answers what another method answers already.");
            }
        }
    }

    static Func<object, object?> Bind(Feature feature, MethodInfo method)
    {
        // The invoker lets a method's exception through unwrapped, and GameServer relies on that
        // to tell an ApiError or Refusal from a breakdown. A void method yields null.
        var invoker = MethodInvoker.Create(method);
        return method.GetParameters().Length == 0 ? _ => invoker.Invoke(feature) : argument => invoker.Invoke(feature, argument);
    }

    bool TryAdd(HandlerAttribute mark, MethodInfo method, Func<object, object?> invoke)
    {
        switch (mark)
        {
            case CallAttribute call:
                var rivals = ListAt(calls, call.Id.ToLowerInvariant());
                if (rivals.Exists(rival => rival.Mark.Key == call.Key && rival.Mark.Value == call.Value))
                    return false;
                // A mark without a key matches any request, so it goes last and FindCall reaches
                // it after those with a key.
                rivals.Insert(call.Key is null ? rivals.Count : 0, (call, invoke));
                return true;
            case MessageAttribute message:
                return messages.TryAdd(message.Kind, (message.Keys, invoke));
            case RouteAttribute route:
                return routes.TryAdd(route.Line, RouteOf(route, invoke));
            default:
                // The type of the method's one parameter names the event. ListenersOf looks up the
                // exact type, so a listener for a base type doesn't hear of a derived one.
                ListAt(listeners, method.GetParameters().Single().ParameterType).Add(happening => invoke(happening));
                return true;
        }
    }

    static List<T> ListAt<TKey, T>(Dictionary<TKey, List<T>> lists, TKey key) where TKey : notnull =>
        lists.TryGetValue(key, out var list) ? list : lists[key] = [];

    static Route RouteOf(RouteAttribute mark, Handler answer) =>
        new(mark.Line.Split(' ')[0], mark.Line.Split(' ')[1].Split('/'), mark.Access, mark.ReadsBody, answer);

    internal IReadOnlyList<Action<object>> ListenersOf(Type happening) => listeners.GetValueOrDefault(happening) ?? [];

    internal bool KnowsCall(string id) => calls.ContainsKey(id) || Scripted.ContainsKey(id);

    /// <summary>
    /// Needs an id in lower case that KnowsCall has confirmed, else the indexer throws. When no
    /// mark fits the request, Find gives an empty tuple and the result is null.
    /// </summary>
    internal Handler? FindCall(string id, Request request) =>
        Scripted.GetValueOrDefault(id) ?? calls[id].Find(call => call.Mark.Key is not { } key || request.TextOrNull(key) == call.Mark.Value).Answer;

    internal (string[] Keys, Handler Answer)? FindMessage(string kind) =>
        Scripted.TryGetValue(kind, out var scripted) ? ([], scripted)
        : messages.TryGetValue(kind, out var found) ? found
        : null;

    internal (Route Route, Dictionary<string, string> Parts)? FindRoute(WebCall call)
    {
        var path = call.Path.Split('/');
        // A key with a space is a route. It keeps the access of the built route it replaces, or
        // needs a player's login when there is none.
        var scripted = from script in Scripted
                       where script.Key.Contains(' ')
                       select RouteOf(new RouteAttribute(script.Key, routes.GetValueOrDefault(script.Key)?.Access ?? Access.Player), script.Value);
        foreach (var route in scripted.Concat(routes.Values).Where(route => route.Method == call.Method && route.Pattern.Length == path.Length))
        {
            // Equal segments drop out, and the rest must be placeholders: "/web/a.png" against
            // "/web/{file}" leaves file = "a.png". Unescaping after the split keeps an escaped
            // slash within its part. The first match wins.
            var pairs = route.Pattern.Zip(path).Where(pair => pair.First != pair.Second).ToArray();
            if (pairs.All(pair => pair.First.StartsWith('{')))
                return (route, pairs.ToDictionary(pair => pair.First.Trim('{', '}'), pair => Uri.UnescapeDataString(pair.Second)));
        }

        return null;
    }
}
