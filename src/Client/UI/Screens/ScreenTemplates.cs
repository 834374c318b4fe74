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
}
