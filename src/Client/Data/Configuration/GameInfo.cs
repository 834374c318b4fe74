using System.Text.Json.Serialization;

namespace Brelta.Client;

/// <summary>What the server switches on and off for everybody, and what still waits there for this player.</summary>
public sealed class GameInfo
{
    public StoreVersionInfo? myket;
    public StoreVersionInfo? bazaar;

    [Alias("googlePlay")]
    public StoreVersionInfo? google_play;

    // The version block of servers that know nothing of stores.
    public int version;
    public bool forceUpdate;
    public int last_stable_version;
    public string? version_description;
    public string? version_description_fa;
    public string? version_description_en;
    public string? versionText;
    public bool server_is_updatinig;

    /// <summary>Chooses between the two networks of rewarded videos.</summary>
    public float adStatus;

    public int onePlayerMatchWait = 75;

    // The voice server.
    public string? photon_server;
    public int photon_port;
    public bool photon_useNameServer;

    public bool chat_available;
    public bool voice_chat_available;
    public bool boosterIsActive = true;

    [Alias("donation_is_active")]
    public bool donationIsActive = true;

    public bool store_has_discount;
    public bool link_phone_available;
    public bool link_email_available;
    public bool solo_matchmaking_timeout_enabled;
    public bool can_play_fake_online;

    [Alias("forceTurtorial")]
    public bool forceTutorial;

    [Alias("showPrivacyPopupForNewUsers")]
    public bool show_privacy_popup_for_new_users = true;

    public List<GameInfoScheduledPushNotification>? scheduled_push_notifications;

    /// <summary>The player's last match, to which they may return.</summary>
    [Alias("recent_match"), JsonConverter(typeof(LenientRecordConverter<RecentMatchInfo>))]
    public RecentMatchInfo? recentMatch;

    public List<ActivePartyInvite>? activePartyInvites;

    /// <summary>The player's variant in each experiment.</summary>
    public Dictionary<string, string>? ab;

    public bool IsServerUpdatingForActiveStore => GetActiveStoreVersion().server_is_updatinig;

    /// <summary>Every edition of the game goes by the same store's block.</summary>
    public StoreVersionInfo GetActiveStoreVersion() => myket ?? new StoreVersionInfo
    {
        version = version,
        forceUpdate = forceUpdate,
        last_stable_version = last_stable_version,
        version_description = version_description,
        version_description_fa = version_description_fa,
        version_description_en = version_description_en,
        versionText = versionText,
        server_is_updatinig = server_is_updatinig,
    };
}
