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
    Task saving = Task.CompletedTask;
    Timer? retry;
    bool isRead, isChanged, isSaveDue;

    public Preferences() { }

    /// <param name="beforeWriting">What has to be on the disk before the file is. It is done on the thread that writes.</param>
    public Preferences(string file, Action? beforeWriting = null)
    {
        this.file = file;
        this.beforeWriting = beforeWriting;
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
        Host.Current.Post(() => Host.Run(SaveAfterLast));
    }

    /// <summary>What changes in every frame, such as a slider's value, is not written more often than the disk can take it.</summary>
    async Task SaveAfterLast()
    {
        await saving;
        isSaveDue = false;
        await Save();
    }

    /// <summary>
    /// Writes what has changed. No frame waits for it, but whoever relies on it can: the task ends when everything is on the
    /// disk, or could not get there for now.
    /// </summary>
    public Task Save()
    {
        if (file is null || !isChanged)
            return saving;
        isChanged = false;
        Host.Run(() => saving = Write(file));
        return saving;
    }

    async Task Write(string file)
    {
        try
        {
            // What has not been read is never written over.
            Read();
            await Host.Current.Own<FileQueue>().Write(file, Content(), beforeWriting);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning(nameof(Preferences), $"Could not save: {error.Message}");
            isChanged = true;
            retry?.Cancel();
            retry = Host.Current.After(RetrySeconds, () => Save(), ClockKind.Real);
        }
    }

    byte[] Content()
    {
        using var content = new MemoryStream();
        WriteJson(content);
        return content.ToArray();
    }

    void WriteJson(Stream stream)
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
        if (file is null || isRead)
            return;
        var content = SafeFile.Read(file);
        isRead = true;
        if (content is null)
            return;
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
        catch (Exception error) when (error is JsonException or FormatException or InvalidOperationException)
        {
            Log.Warning(nameof(Preferences), $"Could not read {Path.GetFileName(file)}, starting afresh: {error.Message}");
        }
    }

    /// <summary>Writes for the last time. The queue has to be waited for afterwards.</summary>
    public void Dispose()
    {
        // Nobody comes back any more to hear what became of a write that is under way.
        isChanged |= !saving.IsCompleted;
        Save();
    }
}
