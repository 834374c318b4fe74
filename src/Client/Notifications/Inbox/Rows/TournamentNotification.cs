namespace Brelta.Client;

/// <summary>A tournament's prize. Only the server takes this row away.</summary>
public sealed class TournamentNotification : NotificationItem
{
    public TournamentNotification(TournamentLeaderboardRewardNotif newsNotif) : base("trophy", Look.Of(TileColor.Purple))
    {
        text_holder.SetLocalizedText("tournament.claim_tournament_reward");
        Opens<TournamentNewsPopup>(popup => popup.SetNews(newsNotif));
    }
}
