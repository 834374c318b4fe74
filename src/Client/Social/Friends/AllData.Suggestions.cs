/*
 * Remembers on this device whom the player met in matches, and suggests up to five people to
 * befriend. RecordRecentPlayedWithPlayersAsync puts those just met at the front of the list and
 * stores it. GetSuggestList takes from it whoever has no tie to the player yet, and asks the
 * server for as many strangers as are still missing. Both reach the list through
 * EnsureRecentPlayedWithIdsLoaded, which reads the stored one at the first use.
 */
using System.Text.Json;

namespace Brelta.Client;

// Whom the player might like as a friend: people from recent matches first, then strangers.
public sealed partial class AllData
{
    const int MaxRecentPlayers = 50, MatchesBeforeRemembering = 20, MaxSuggestions = 5;

    /// <summary>Newest first.</summary>
    List<string>? recentPlayedWithIds;

    public async Task RecordRecentPlayedWithPlayersAsync(IEnumerable<PlayerInfo?> seated)
    {
        // A missing record fails the pattern too, so nothing is remembered without one or before
        // 20 games.
        if (await GetThisPlayerData(showLoading: false) is not { gamesPlayed: >= MatchesBeforeRemembering } me)
            return;
        List<string> met = [.. seated.Where(player => player is { bot: false, UserId.Length: > 0 } && player.UserId != me.UserId).Select(player => player!.UserId!)];
        if (met.Count == 0)
            return;
        // Union keeps the first occurrence, so somebody met again moves to the front. With 3 met,
        // one of them among 50 remembered, 52 ids result, and the trim drops the two oldest.
        recentPlayedWithIds = TrimRecentPlayedWithIds(met.Union(EnsureRecentPlayedWithIdsLoaded()));
        SaveRecentPlayedWithIdsToPrefs();
    }

    List<string> EnsureRecentPlayedWithIdsLoaded() => recentPlayedWithIds ??= TrimRecentPlayedWithIds(LoadRecentPlayedWithIds());

    static List<string> TrimRecentPlayedWithIds(IEnumerable<string> ids) => [.. ids.Take(MaxRecentPlayers)];

    void SaveRecentPlayedWithIdsToPrefs() => Preferences.Current.Set(StaticData.RecentPlayedWithIdsPrefsKey, Wire.Write(EnsureRecentPlayedWithIdsLoaded()));

    static List<string> LoadRecentPlayedWithIds()
    {
        try
        {
            return [.. (Wire.Read<List<string>>(Preferences.Current.GetText(StaticData.RecentPlayedWithIdsPrefsKey)) ?? []).Where(id => !string.IsNullOrEmpty(id))];
        }
        catch (JsonException error)
        {
            Log.Warning(nameof(AllData), $"AllData: failed to load recent played-with ids: {error.Message}");
            return [];
        }
    }

    /// <summary>
    /// People to befriend: never the player, a friend, somebody with a request either way, or whoever is blocked. Throws when the
    /// friends can't be fetched.
    /// </summary>
    public async Task<List<PlayerInfo>> GetSuggestList()
    {
        var me = await GetThisPlayerData(showLoading: false);
        PlayerInfo?[] related = [me, .. await GetFriendsList(), .. await GetFriendsRequestsList(), .. await GetFriendsRequestsSentList()];
        // Null and "" are in the set so that people without an id drop out as well.
        HashSet<string?> taken = [null, "", .. Friends.GetBlockedPlayerIds(), .. related.Select(person => person?.UserId)];

        List<string> recent = [.. EnsureRecentPlayedWithIdsLoaded().Where(id => !taken.Contains(id)).Distinct().Take(MaxSuggestions)];
        var suggested = recent.Count == 0 ? [] : Loader.GetPlayersInfo((await handler.GetUsers(recent)).Data);
        if (suggested.Count >= MaxSuggestions)
            return suggested;

        taken.UnionWith(suggested.Select(person => person.UserId));
        var strangers = await handler.FetchSuggestPlayers(MaxSuggestions - suggested.Count);
        // Add returns false for an id already in the set, which sorts out related people, those
        // suggested above and repeated strangers in one go. The last Take holds the limit even if
        // more come than were asked for.
        return [.. suggested.Concat(Loader.LoadSuggestPlayers(strangers.Data, me?.username ?? "").Where(person => taken.Add(person.UserId))).Take(MaxSuggestions)];
    }
}
