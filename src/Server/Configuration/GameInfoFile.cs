using System.Text.Json.Serialization;

namespace Brelta.Server;

/// <summary>The file content/server/game-info.json, with every key that the games read. The server itself goes by a few of them.</summary>
public sealed class GameInfoFile
{
    // Every edition of the game goes by the first of these, or without it by the keys of its own that stand outside.
    public StoreVersion? myket, bazaar, google_play, googlePlay;

    public int version, last_stable_version;
    public bool forceUpdate, server_is_updatinig;
    public string? version_description, version_description_fa, version_description_en, versionText;

    public double adStatus;
    public int onePlayerMatchWait;

    public string? photon_server;
    public int photon_port;
    public bool photon_useNameServer;

    public bool chat_available, voice_chat_available, boosterIsActive, store_has_discount, link_phone_available, link_email_available;
    public bool solo_matchmaking_timeout_enabled, can_play_fake_online;

    // Two spellings of the same.
    public bool donationIsActive, donation_is_active;
    public bool forceTutorial, forceTurtorial;
    public bool show_privacy_popup_for_new_users, showPrivacyPopupForNewUsers;

    public Push[]? scheduled_push_notifications;

    // What is told of a single player.
    public JsonNode? recentMatch, recent_match, activePartyInvites, ab;

    public bool IsServerUpdating => myket?.server_is_updatinig ?? server_is_updatinig;

    public bool HasDonations => donationIsActive || donation_is_active;

    public sealed class StoreVersion
    {
        public int version, last_stable_version;
        public bool forceUpdate, server_is_updatinig;
        public string? version_description, version_description_fa, version_description_en, versionText, market_address;
    }

    /// <summary>A reminder. With <c>weekly</c> the server dates it.</summary>
    public sealed class Push
    {
        public string? id, title, title_fa, title_en, description, description_fa, description_en, fire_at;
        public Weekly? weekly;
    }

    public sealed record Weekly([property: JsonConverter(typeof(ExactName<DayOfWeek>))] DayOfWeek day, TimeOnly at, string? calendar);
}
