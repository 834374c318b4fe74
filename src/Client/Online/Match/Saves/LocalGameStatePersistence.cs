using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Brelta.Client;

/// <summary>
/// Keeps the matches of this device that were left before their end, one of each kind. A save is replaced in one step:
/// if the program or the machine stops meanwhile, the one before is still there.
/// </summary>
public static class LocalGameStatePersistence
{
    public const string FakeOnlineFileName = "fake_online_state.json";
    public const string OfflineFileName = "offline_game_state.json";
    public const int FakeOnlineRejoinMaxMinutes = 10;

    const float NoticeSeconds = 3;

    sealed class Disk
    {
        public bool IsFailing;
    }

    static FileQueue Files => Host.Current.Own<FileQueue>();

    public static string FakeOnlinePath => Path.Combine(SaveManager.filePath, FakeOnlineFileName);

    public static string OfflinePath => Path.Combine(SaveManager.filePath, OfflineFileName);

    public static void SaveOfflineState(OfflineSavedState state) => Save(OfflinePath, state, SavesJson.Default.OfflineSavedState);

    public static void SaveFakeOnlineState(FakeOnlineSavedState state)
    {
        state.SavedAtUtcTicks = Host.Current.Clock.Now.UtcTicks;
        Save(FakeOnlinePath, state, SavesJson.Default.FakeOnlineSavedState);
    }

    /// <summary>The match that waits; null when there is none that can be used.</summary>
    public static OfflineSavedState? GetOfflineState() => Read(OfflinePath, SavesJson.Default.OfflineSavedState);

    /// <summary>The match that waits. One that is too old is forgotten, and only said to have been there.</summary>
    public static (FakeOnlineSavedState? State, bool IsExpired) GetFakeOnlineStateIfValid()
    {
        if (Read(FakeOnlinePath, SavesJson.Default.FakeOnlineSavedState) is not { } state)
            return (null, false);
        var age = TimeSpan.FromTicks(Host.Current.Clock.Now.UtcTicks - state.SavedAtUtcTicks);
        if (age.TotalMinutes <= FakeOnlineRejoinMaxMinutes)
            return (state, false);
        ClearFakeOnlineState();
        return (null, true);
    }

    public static void ClearOfflineState() => Clear(OfflinePath);

    public static void ClearFakeOnlineState() => Clear(FakeOnlinePath);

    static void Save<T>(string file, T state, JsonTypeInfo<T> type) => Host.Run(async () =>
    {
        var disk = Host.Current.Own<Disk>();
        try
        {
            await Files.Write(file, JsonSerializer.SerializeToUtf8Bytes(state, type));
            disk.IsFailing = false;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning(nameof(LocalGameStatePersistence), $"Could not save {Path.GetFileName(file)}: {error.Message}");
            // Every turn tries again; the player needs to hear of it only once.
            if (!disk.IsFailing)
                Tell("save.failed");
            disk.IsFailing = true;
        }
    });

    static void Tell(string key) => TextCautionNotif.instance?.ShowError(LocalizationManager.Get(key), NoticeSeconds);

    /// <summary>A match stays for the account that began it: for another it steps aside, and it comes back with its own.</summary>
    static T? Read<T>(string file, JsonTypeInfo<T> type) where T : SavedMatch
    {
        Files.Finish();
        var player = ServiceLocator.TryGet<NakamaConnection>(out var connection) ? connection.LatestUserId : "";
        var state = ReadFile(file, type);
        if (player == "")
            return state;
        if (state?.AccountId is { } owner && owner != player)
        {
            Try("move", file, () => File.Move(file, AsideFor(owner), overwrite: true));
            state = null;
        }

        if (state is not null || !File.Exists(AsideFor(player)))
            return state;
        Try("move", file, () => File.Move(AsideFor(player), file));
        return ReadFile(file, type);

        string AsideFor(string account) => $"{file}.{account}";
    }

    /// <summary>A file that makes no sense is deleted, so that it is met only once. One that can't be read now may be read later.</summary>
    static T? ReadFile<T>(string file, JsonTypeInfo<T> type) where T : SavedMatch
    {
        if (!File.Exists(file))
            return null;
        T? state = null;
        Try("read", file, () =>
        {
            try
            {
                state = JsonSerializer.Deserialize(File.ReadAllBytes(file), type);
            }
            catch (JsonException error)
            {
                Log.Warning(nameof(LocalGameStatePersistence), $"{Path.GetFileName(file)} is damaged: {error.Message}");
            }

            if (state is { GameData: not null, PlayersData: not null })
                return;
            state = null;
            File.Delete(file);
        });
        if (state is null)
            Tell("save.unreadable");
        return state;
    }

    static void Clear(string file)
    {
        Files.Finish();
        Try("delete", file, () => File.Delete(file));
    }

    /// <summary>Does something with a file. A failure is only logged: the match goes on without its save.</summary>
    static void Try(string what, string file, Action work)
    {
        try
        {
            work();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning(nameof(LocalGameStatePersistence), $"Could not {what} {Path.GetFileName(file)}: {error.Message}");
        }
    }
}

[JsonSourceGenerationOptions(IncludeFields = true, IgnoreReadOnlyProperties = true)]
[JsonSerializable(typeof(OfflineSavedState))]
[JsonSerializable(typeof(FakeOnlineSavedState))]
sealed partial class SavesJson : JsonSerializerContext;
