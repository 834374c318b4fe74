using System.Text.Json;

namespace Brelta.Engine;

/// <summary>
/// Small values that outlive the program: whole numbers and texts by key. A change is on its way to the disk at the end of
/// the frame, and goes there again until it arrives. Without a file, as in tests, everything stays in memory.
/// </summary>
public sealed class Preferences : IDisposable
{
    const double RetrySeconds = 10;

    readonly SortedDictionary<string, object> values = new(StringComparer.Ordinal);
    readonly string? file;
    readonly Action? beforeWriting;
    Task? writing;
    Timer? retry;
    bool isRead, isChanged, isSaveDue;

    public Preferences() { }

    /// <param name="beforeWriting">What has to be on the disk before the file is. It is done on the thread that writes.</param>
    public Preferences(string file, Action? beforeWriting = null)
    {
        (this.file, this.beforeWriting) = (file, beforeWriting);
        try
        {
            Read();
        }
        catch (FileHeldException error)
        {
            Log.Warning(nameof(Preferences), error.Message);
        }
    }

    /// <summary>The preferences of the running game.</summary>
    public static Preferences Current => Host.Current.Own<Preferences>();

    public bool Has(string key) => values.ContainsKey(key);

    public int GetInt(string key, int otherwise = 0) => values.GetValueOrDefault(key) is long number ? (int)number : otherwise;

    public string GetText(string key, string otherwise = "") => values.GetValueOrDefault(key) as string ?? otherwise;

    public void Set(string key, int value) => Put(key, (long)value);

    public void Set(string key, string value) => Put(key, value);

    public void Delete(string key)
    {
        if (values.Remove(key))
            SaveSoon();
    }

    public void DeleteAll()
    {
        values.Clear();
        SaveSoon();
    }

    void Put(string key, object value)
    {
        if (values.TryGetValue(key, out var old) && old.Equals(value))
            return;
        values[key] = value;
        SaveSoon();
    }

    void SaveSoon()
    {
        isChanged = true;
        if (file is null || isSaveDue)
            return;
        isSaveDue = true;
        Host.Current.Post(Save);
    }

    /// <summary>Begins to write what has changed. While a write is under way, the next one waits for its end.</summary>
    public void Save()
    {
        isSaveDue = false;
        if (file is null || !isChanged || writing is { IsCompleted: false })
            return;
        isChanged = false;
        Host.Run(() => Write(file));
    }

    async Task Write(string file)
    {
        try
        {
            isRead |= writing is { IsCompletedSuccessfully: true };
            // What has not been read is never written over.
            Read();
            await (writing = Host.Current.Own<FileQueue>().Write(file, Content(), beforeWriting));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning(nameof(Preferences), $"Could not save: {error.Message}");
            isChanged = true;
            retry?.Cancel();
            retry = Host.Current.After(RetrySeconds, Save, ClockKind.Real);
            return;
        }

        Save();
    }

    byte[] Content()
    {
        using var content = new MemoryStream();
        Write(content);
        return content.ToArray();
    }

    void Write(Stream stream)
    {
        using var json = new Utf8JsonWriter(stream, new JsonWriterOptions { Indented = true });
        json.WriteStartObject();
        foreach (var (key, value) in values)
        {
            if (value is long number)
                json.WriteNumber(key, number);
            else
                json.WriteString(key, (string)value);
        }

        json.WriteEndObject();
    }

    /// <summary>
    /// Reads the file, unless that is done. What it says wins over what was set meanwhile: without it, the game has taken the
    /// player for a new one.
    /// </summary>
    /// <exception cref="FileHeldException">It can't be opened now. Until it can, it stays as it is.</exception>
    public void Read()
    {
        // What this game has written itself, or is writing, it knows.
        if (file is null || isRead || writing is { IsFaulted: false } || SafeFile.Read(file) is not { } content)
            return;
        isRead = true;
        try
        {
            var json = new Utf8JsonReader(content);
            var key = "";
            while (json.Read())
            {
                if (json.TokenType == JsonTokenType.PropertyName)
                    key = json.GetString()!;
                else if (json.TokenType == JsonTokenType.Number)
                    values[key] = json.GetInt64();
                else if (json.TokenType == JsonTokenType.String)
                    values[key] = json.GetString()!;
            }
        }
        catch (Exception error) when (error is JsonException or FormatException)
        {
            Log.Warning(nameof(Preferences), $"Could not read {Path.GetFileName(file)}, starting afresh: {error.Message}");
        }
    }

    /// <summary>Writes for the last time. The queue has to be waited for afterwards.</summary>
    public void Dispose()
    {
        // Nobody comes back any more to hear what became of the write that is under way.
        if (writing is { IsCompleted: false })
            Host.Current.Own<FileQueue>().Finish();
        isChanged |= writing is { IsFaulted: true };
        Save();
    }
}
