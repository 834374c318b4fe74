namespace Brelta.Client.Tests;

/// <summary>A connection whose remote calls answer what the test has written down. Any other call counts as skipped.</summary>
public sealed class ScriptedServer : NakamaConnection
{
    readonly Dictionary<string, string?[]> replies = [];

    /// <summary>Each call as its id, a space and its payload, with single quotes.</summary>
    public List<string> Sent { get; } = [];

    /// <summary>Calls that never end.</summary>
    public HashSet<string> Silent { get; } = [];

    /// <summary>The replies to a call in their order; the last one stays. Single quotes stand for double ones.</summary>
    public void Answer(string id, params string?[] texts) => replies[id] = [.. texts.Select(text => text?.Replace('\'', '"'))];

    /// <summary>Without one, asking for it fails.</summary>
    public Nakama.IApiAccount? Account { get; set; }

    public override Task<Nakama.IApiAccount> GetAccount() => Task.FromResult(Account ?? throw new IOException("No answer."));

    public override Task<string?> RPCCall(string id, string payload)
    {
        Sent.Add($"{id} {payload.Replace('"', '\'')}");
        if (Silent.Contains(id))
            return new TaskCompletionSource<string?>().Task;
        var texts = replies.GetValueOrDefault(id) ?? [null];
        if (texts.Length > 1)
            replies[id] = texts[1..];
        return Task.FromResult(texts[0]);
    }
}
