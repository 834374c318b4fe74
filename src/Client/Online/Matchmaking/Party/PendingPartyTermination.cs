using System.Text.Json;

namespace Brelta.Client;

/// <summary>The message that closes a party's advert. It is kept on the device from the start, since the program may be killed.</summary>
sealed class PendingPartyTermination
{
    const string PendingTerminationPrefsKey = "brelta_pending_party_termination_v1";

    public string channelId = "", partyMessageId = "", messageJson = "", partyId = "";

    /// <summary>The message that has still to be sent; null also when it is damaged.</summary>
    public static PendingPartyTermination? LoadPendingTermination()
    {
        try
        {
            return Wire.Read<PendingPartyTermination>(Preferences.Current.GetText(PendingTerminationPrefsKey))
                is { channelId.Length: > 0, partyMessageId.Length: > 0, messageJson.Length: > 0 } stored ? stored : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    public void SavePendingTermination()
    {
        Preferences.Current.Set(PendingTerminationPrefsKey, Wire.Write(this));
        Preferences.Current.Save();
    }

    public static void ClearPendingTermination()
    {
        if (!Preferences.Current.Has(PendingTerminationPrefsKey))
            return;
        Preferences.Current.Delete(PendingTerminationPrefsKey);
        Preferences.Current.Save();
    }
}
