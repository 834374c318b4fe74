using System.Reflection;
using Brelta.Engine;

namespace Brelta.Client;

/// <summary>
/// Makes screens by the name of their class. A screen that needs something before it can be shown registers its own way
/// of being made, which may take its time.
/// </summary>
sealed class ScreenTemplates
{
    readonly Dictionary<string, Func<Task<Node?>>> makers = [];

    public void Register(string address, Func<Task<Node?>> make) => makers[address] = make;

    public Task<Node?> Make(Type screen) =>
        makers.TryGetValue(screen.Name, out var make) ? make() : Task.FromResult((Node?)Activator.CreateInstance(screen));

    /// <summary>The screen class of that name, or none.</summary>
    public static Type? Find(string address) =>
        Assembly.GetExecutingAssembly().GetType($"{typeof(ScreenTemplates).Namespace}.{address}") is { IsAbstract: false } type
        && type.IsSubclassOf(typeof(Node)) ? type : null;
}
