/*
 * Turns a Nakama notification into the typed object for its kind. Read parses the content, and the
 * other methods build on it, adding what stands outside the content, such as the id, the create
 * time or the code. They do so after parsing, so the notification's own values win over the same
 * fields in the content.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using Nakama;

namespace Brelta.Client;

/// <summary>Reads the notifications that come both ways: over the socket and in the inbox's listing. A damaged one is a <see cref="JsonException"/>.</summary>
static class NotificationContent
{
    /// <summary>
    /// A null result becomes an exception here, so the methods below use what they get without a
    /// check.
    /// </summary>
    public static T Read<T>(IApiNotification notice) where T : class => Wire.Read<T>(notice.Content) ?? throw new JsonException("The content is empty.");

    public static GameInviteNotifDto Invitation(IApiNotification notice)
    {
        // Read as a loose object because the names differ from the fields: the party's id comes
        // under "message".
        var content = Read<JsonObject>(notice);
        return new()
        {
            notifId = notice.Id,
            senderId = notice.SenderId ?? "",
            partyId = WireValues.ReadText(content["message"]) ?? throw new JsonException("The invitation names no party."),
            gameMode = PartyGameMode.Read(WireValues.ReadText(content["game_mode"])),
        };
    }

    /// <summary>The code names the board; only a clan's prize may name its own.</summary>
    public static LeaderboardRewardNotificationDto Prize(IApiNotification notice)
    {
        var prize = Read<LeaderboardRewardNotificationDto>(notice);
        prize.notifId = notice.Id;
        prize.sentDate = NotificationSentDateUtility.FormatFromNakamaCreateTime(notice.CreateTime);
        // The weekly code gives "weekly" whatever the content says. Under another code than these
        // two, a named board stays, and a null or empty one becomes "clans_monthly".
        prize.leaderboard_type = (NotificationType)notice.Code switch
        {
            NotificationType.WeeklyLeaderboardReward => LeaderboardRewardNotificationDto.Weekly,
            NotificationType.MonthlyLeaderboardReward => LeaderboardRewardNotificationDto.Monthly,
            _ => prize.leaderboard_type is { Length: > 0 } named ? named : LeaderboardRewardNotificationDto.ClansMonthly,
        };
        return prize;
    }

    public static TournamentLeaderboardRewardNotificationDto TournamentPrize(IApiNotification notice)
    {
        var prize = Read<TournamentLeaderboardRewardNotificationDto>(notice);
        prize.notifId = notice.Id;
        prize.sentDate = NotificationSentDateUtility.FormatFromNakamaCreateTime(notice.CreateTime);
        // The subject replaces the title from the content, unless it is null or empty.
        prize.title = string.IsNullOrEmpty(notice.Subject) ? prize.title : notice.Subject;
        return prize;
    }
}
