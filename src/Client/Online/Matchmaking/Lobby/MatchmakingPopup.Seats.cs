namespace Brelta.Client;

// The four cards, and who of the invited has answered.
public sealed partial class MatchmakingPopup
{
    /// <summary>The last card always stays open for a real player.</summary>
    const int LastFakePlayerIndex = 2;

    public readonly IReadOnlyList<MatchmakingPlayer> lobbyPlayers =
    [
        new(Tone.Blue) { Place = Place.TopStart(MatchmakingPlayer.CardWidth, MatchmakingPlayer.CardHeight) },
        new(Tone.Green) { Place = Place.TopEnd(MatchmakingPlayer.CardWidth, MatchmakingPlayer.CardHeight) },
        new(Tone.Gold) { Place = Place.BottomStart(MatchmakingPlayer.CardWidth, MatchmakingPlayer.CardHeight) },
        new(Tone.Red) { Place = Place.BottomEnd(MatchmakingPlayer.CardWidth, MatchmakingPlayer.CardHeight) },
    ];

    int currentFakePlayerIndex;

    MatchmakingPlayer? SlotOf(string? userId) => lobbyPlayers.FirstOrDefault(slot => slot.IsAssigned && slot.PlayerId == userId);

    /// <summary>Shows somebody on the first free card, unless they are shown already.</summary>
    public void SinglePlayerAddedToMatchmaking(GamePlayerInfo seat)
    {
        if (SlotOf(seat.playerInfo.UserId) is null)
            lobbyPlayers.FirstOrDefault(slot => !slot.IsAssigned)?.SetCard(seat);
        LayInPartyOrder();
    }

    /// <summary>In a match of teams the first two of a party are partners, and lie side by side.</summary>
    public void LayInPartyOrder()
    {
        if (!GameModeDifficultyRules.IsTwoVsTwo(MatchmakingGameMode))
            return;
        var order = party.GetOrderedPartyMemberIds();
        var seats = lobbyPlayers.Select(slot => slot.Seat).OfType<GamePlayerInfo>().OrderBy(PlaceOf).ToList();
        foreach (var (place, slot) in lobbyPlayers.Index())
        {
            if (place < seats.Count)
                slot.SetCard(seats[place]);
            else if (slot.IsAssigned)
                Vacate(slot);
        }

        int PlaceOf(GamePlayerInfo seat) => order.IndexOf(seat.playerInfo.UserId ?? "") is >= 0 and var place ? place : order.Count;
    }

    /// <summary>Only the leader invites: a friend would take anybody else who did for the leader.</summary>
    void Vacate(MatchmakingPlayer slot) => slot.ResetCard(keepAddButtonHidden: IsMatchmakingActive || !isLeader);

    public void PlayerDiscconnected(string userId)
    {
        if (SlotOf(userId) is { } slot)
            Vacate(slot);
        ForgetInvitationOf(userId);
        ClientCoordinator.Shown<FriendGameRequestPopup>()?.OfferAgain(userId);
        RefreshPartyMatchFullVisual();
    }

    void RefreshPartyMatchFullVisual()
    {
        if (party.PartyMemberCount < lobbyPlayers.Count)
            partyMatchFull.Active = false;
    }

    public void OnAccseptParty(string userId)
    {
        if (isLeader && !Host.HasFocus)
            Host.AskForAttention();
        ForgetInvitationOf(userId);
        party.AcceptList.Add(userId);
        chatButton.Active = true;
        ClientCoordinator.Shown<FriendGameRequestPopup>()?.NoteJoined(userId);
    }

    void OnRejectParty(DeclinePartyInviteNotification declined) => ForgetInvitationOf(declined.SenderId);

    void ForgetInvitationOf(string userId)
    {
        party.PendingList.Remove(userId);
        party.AcceptList.Remove(userId);
        ClientCoordinator.Shown<FriendGameRequestPopup>()?.CardOf(userId)?.invitation.IsSent = false;
        if (party.PendingList.Count == 0)
            WithdrawStartQuestion();
    }

    /// <summary>A long search shows somebody on the next card. False once there is none left for that.</summary>
    public bool FakePlayerFound()
    {
        if (currentFakePlayerIndex == LastFakePlayerIndex)
            return false;
        if (lobbyPlayers[++currentFakePlayerIndex] is { IsAssigned: false } slot)
            slot.ActivateFakePlayer();
        return true;
    }

    public void RefreshFriendLevelUnlockIndicators()
    {
        foreach (var slot in lobbyPlayers)
            slot.RefreshFriendLevelUnlockIndicator();
    }
}
