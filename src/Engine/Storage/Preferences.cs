using System.Text.Json;

namespace Brelta.Engine;

/// <summary>
/// Small values that outlive the program: whole numbers and texts by key. A change is on the disk at the end of the
/// frame. Without a file, as in tests, everything stays in memory.
/// </summary>
public sealed class Preferences : IDisposable
{
    readonly SortedDictionary<string, object> values = new(StringComparer.Ordinal);
    readonly string? file;
    bool changed;

    public Preferences() { }

    public Preferences(string file)
    {
        this.file = file;
        Load(file);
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
        if (file is null || changed)
            return;
        changed = true;
        Host.Current.Post(Save);
    }

    public void Save()
    {
        if (file is null || !changed)
            return;
        changed = false;
        try
        {
            SafeFile.Write(file, Write);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning(nameof(Preferences), $"Could not save: {error.Message}");
        }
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

    void Load(string file)
    {
        if (!File.Exists(file))
            return;
        try
        {
            var json = new Utf8JsonReader(File.ReadAllBytes(file));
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
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or JsonException or FormatException)
        {
            Log.Warning(nameof(Preferences), $"Could not read {Path.GetFileName(file)}, starting afresh: {error.Message}");
        }
    }

    public void Dispose() => Save();
}
