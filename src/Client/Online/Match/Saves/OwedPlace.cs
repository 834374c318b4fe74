using System.Text.Json;

namespace Brelta.Client;

/// <summary>
/// The place that a player has reached in a match of this device, as long as the server hasn't answered for it. It is on the
/// disk before the server is asked, since the program may be killed.
/// </summary>
sealed class OwedPlace
{
    const string PrefsKey = "brelta_owed_places_v1";

    public string userId = "", gameId = "";
    public int rank, addingTessik;

    /// <summary>Another account's places stay until it is back.</summary>
    public static List<OwedPlace> Of(string userId) => Load().FindAll(place => place.userId == userId);

    /// <summary>Ends when it is on the disk.</summary>
    public Task Keep() => Save([.. Others, this]);

    /// <summary>The server's answer, which settles the place; null when there was none.</summary>
    public async Task<string?> Claim()
    {
        // The server knows the match. Had it forgotten it, a new one would pay the place a second time.
        var reply = await ServiceLocator.Get<ServerHandler>().SubmitFakeOnlineResultAsync(rank, addingTessik, gameId, retryOnGameNotStarted: false);
        if (!string.IsNullOrEmpty(reply))
            Forget();
        return reply;
    }

    void Forget() => Save(Others);

    List<OwedPlace> Others => Load().FindAll(place => place.gameId != gameId);

    static List<OwedPlace> Load()
    {
        try
        {
            return Wire.Read<List<OwedPlace>>(Preferences.Current.GetText(PrefsKey)) ?? [];
        }
        catch (JsonException)
        {
            return [];
        }
    }

    static Task Save(List<OwedPlace> places)
    {
        if (places.Count > 0)
            Preferences.Current.Set(PrefsKey, Wire.Write(places));
        else
            Preferences.Current.Delete(PrefsKey);
        return Preferences.Current.Save();
    }
}
