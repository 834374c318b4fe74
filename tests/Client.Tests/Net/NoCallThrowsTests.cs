/*
 * Calls the public task methods of the server facade by reflection with made-up arguments, once
 * over a connection that gives one fixed reply and once over a line that never answers. All calls
 * are started together, the game is played until each has ended, and those that did not end well
 * are listed in one message.
 */
using System.Reflection;

namespace Brelta.Client.Tests.Net;

/// <summary>Every member of the facade, also one that is added tomorrow, turns any trouble into its failure value.</summary>
public sealed class NoCallThrowsTests : ConnectionFixture
{
    [Theory]
    [InlineData("""{"success":false,"error":"NO"}""")]
    [InlineData("""{"success":[],"data":7,"items":"x","inventory":1,"updated_metadata":[2]}""")]
    [InlineData("[1]")]
    [InlineData("<html>")]
    [InlineData("null")]
    [InlineData("")]
    public void NotAtARefusalOrRubbish(string reply) => CallAll(World.AtHome(), new ServerHandler(new SaysAlways(reply), new StaticData()));

    [Fact]
    public void NotInSilence()
    {
        var game = World.AtHome();
        game.Line.IsSilent = true;
        CallAll(game, game.Get<ServerHandler>());
    }

    static void CallAll(Device game, ServerHandler handler)
    {
        // Generic methods are left out because reflection can't invoke them without type
        // arguments.
        var calls = typeof(ServerHandler).GetMethods(BindingFlags.Public | BindingFlags.Instance)
            .Where(member => typeof(Task).IsAssignableFrom(member.ReturnType) && !member.IsGenericMethod)
            // This one has no failure value, and says so.
            .Where(member => member.Name != nameof(ServerHandler.GetMatchPlayerStates))
            .Select(member => (member.Name, Task: Call(handler, member))).ToList();
        game.PlayUntil(() => calls.TrueForAll(call => call.Task.IsCompleted), atMost: 120);
        Assert.NotEmpty(calls);
        Assert.Equal("", string.Join('\n', calls.Where(call => !call.Task.IsCompletedSuccessfully).Select(call => $"{call.Name}: {call.Task.Exception?.InnerException?.Message}")));
    }

    /// <summary>
    /// Being async, this turns an exception thrown before the member returns its task into a failed
    /// task, so one bad member doesn't stop the others from being called. Without the wrapping, the
    /// report shows the member's own exception.
    /// </summary>
    static async Task Call(ServerHandler handler, MethodInfo member) =>
        await (Task)member.Invoke(handler, BindingFlags.DoNotWrapExceptions, null, [.. member.GetParameters().Select(parameter => Some(parameter.ParameterType))], null)!;

    /// <summary>
    /// The order of the cases counts: a parameter of type IEnumerable&lt;string&gt; takes the list,
    /// and only then do arrays, value types and classes with an empty constructor get their turn.
    /// Whatever is left gets null.
    /// </summary>
    static object? Some(Type type) =>
        type == typeof(string) ? $"{Guid.AllBitsSet}"
        : type == typeof(int) ? 1
        : type.IsAssignableFrom(typeof(List<string>)) ? new List<string> { $"{Guid.AllBitsSet}" }
        : type.IsArray ? Array.CreateInstanceFromArrayType(type, 0)
        : type.IsValueType || type.GetConstructor([]) is not null ? Activator.CreateInstance(type)
        : null;

    sealed class SaysAlways(string reply) : NakamaConnection
    {
        public override Task<string?> RPCCall(string id, string payload) => Task.FromResult<string?>(reply);
    }
}
