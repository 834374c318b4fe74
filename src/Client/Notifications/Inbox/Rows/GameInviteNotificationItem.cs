/*
 * Shows a party invitation with buttons to refuse and join. Refusing finishes the row only after
 * the server's call has succeeded; joining is left to PartyNetworkGameManager, and the row goes
 * only if that reports true.
 */
namespace Brelta.Client;

/// <summary>A friend invites the player into a party.</summary>
public sealed class GameInviteNotificationItem : NotificationItem
{
    public readonly Button acceptButton, declineButton;

    readonly GameInviteNotif notif;

    public GameInviteNotificationItem(GameInviteNotif notif) : base(notif.gameMode == GameMode.Online4Player ? "die" : "swords", Look.Blue, notif.playerInfo)
    {
        this.notif = notif;
        // Modes other than Online4Player read as 2v2, just as they get the swords above.
        SetTextNaming(notif.gameMode == GameMode.Online4Player ? "notif.invited_4_player_game" : "notif.invited_2v2_game", notif.playerInfo);
        declineButton = AddButton("notif.not_now", Tone.Grey, () => allData.DeclineGameInvite(notif.playerInfo.UserId!, () => Finish(notif)));
        acceptButton = AddButton(new PriceButton("notif.join", size: ButtonSize.Small) { Width = 310, Price = allData.GetGameEntryCoinCost(notif.gameMode) }, Accept);
        acceptButton.Add(new LevelLock()).Compare(allData.thisPlayer?.level, OnlineMatchEntryUtils.RequiredLevel(notif.gameMode));
    }

    /// <summary>
    /// Ends in Remove, not Finish, so this row doesn't itself delete the notification on the
    /// server.
    /// </summary>
    async Task Accept()
    {
        // Plainly awaited: the lobby closes the inbox, and the outcome counts all the same.
        if (await ServiceLocator.Get<PartyNetworkGameManager>().Follow(notif))
            Remove();
    }
}
