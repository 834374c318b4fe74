/*
 * Shows an invitation to a party game with a marker for each seat, the entry price, a level lock
 * and a button to join. Record has to be set before SendMessage, which otherwise shows the
 * sentence alone. UpdateAddedObjects brings the bubble to the state of an invitation and can be
 * called again as seats fill. Join works on the Record of that moment and ends in closing the
 * chat, an error or nothing.
 */
namespace Brelta.Client;

/// <summary>A call for players, which shows how many seats are taken.</summary>
public sealed class ChatMessagePartyGame : ChatMessage
{
    const int Seats = 4;

    readonly Image[] addedObjects = [.. Enumerable.Range(0, Seats).Select(_ => new Image("icon-account") { Width = 64, Height = 64 })];
    readonly Row countHolder = new() { Gap = 4 };
    readonly LevelLock padlock = new();
    readonly PriceButton join = new("matchmaking.enter_game", size: ButtonSize.Small) { Width = 380 };
    readonly TextPrefab endGameObject = new("common.time_join_this_game_has", Look.Small) { Weight = Weight.Bold, Color = Look.SoftInk };

    public ChatMessagePartyGame(ChatObjectKind kind) : base(isOwn: false)
    {
        Center();
        contentHolder.Paper = new Brush(Color.White, Look.DeepCream);
        contentHolder.Width = 780;
        contentHolder.Gap = 12;
        contentHolder.Padding = new Edges(32, 24, 32, 12);
        chatText.Weight = Weight.Bold;
        chatText.Grow = 1;
        foreach (var marker in addedObjects)
            countHolder.Add(marker);
        join.PressedAsync = Join;
        join.Add(padlock);
        countHolder.Add(new Spacer(), join);

        // The three inserts put the sentence on top, then the seats or the closed notice; the time
        // from the base class stays at the bottom.
        var call = contentHolder.Insert(0, new Row { Gap = 24, Children = [new Image(kind == ChatObjectKind.PartyGame2Vs2 ? "swords" : "die") { Width = 96, Height = 96 }] });
        chatText.MoveUnder(call);
        contentHolder.Insert(1, countHolder);
        contentHolder.Insert(2, endGameObject);
    }

    public override void SendMessage(string text, string? name, PlayerInfo? info, GamePlayerInfo? seat)
    {
        chatText.SetText(text);
        if (Record is { } invitation)
            UpdateAddedObjects(invitation);
    }

    /// <summary>
    /// Stores the invitation as Record, so that a later press joins by the newest state.
    /// </summary>
    public void UpdateAddedObjects(ChatMessageDto invitation)
    {
        Record = invitation;
        // The seats with the button and the closed notice exclude each other: at a count of 3 the
        // button still shows, at 4 the notice takes its place.
        countHolder.Active = invitation.partyCount < Seats;
        endGameObject.Active = invitation.partyCount >= Seats;
        // Seats count from zero: a count of 3 colours markers 0 to 2 and leaves marker 3 hollow.
        foreach (var (seat, marker) in addedObjects.Index())
            marker.Tint = seat < invitation.partyCount ? Look.Blue : Look.Hollow;
        var mode = PartyGameMode.Read(invitation.partyGameMode);
        var data = ServiceLocator.Get<AllData>();
        // Price and required level both depend on the mode. The player's level is null as long as
        // thisPlayer is not there.
        join.Price = data.GetGameEntryCoinCost(mode);
        padlock.Compare(data.thisPlayer?.level, OnlineMatchEntryUtils.RequiredLevel(mode));
    }

    async Task Join()
    {
        if (Record is not { } invitation)
            return;
        // Plainly awaited: a join that succeeds may take the chat away.
        var chat = FindAbove<ChatPopup>();
        // The chat is looked up before this wait, while the message still hangs in it. Content
        // goes to the manager and is not what the bubble says, as that sentence is made from the
        // sender's name.
        var result = await ServiceLocator.Get<PartyNetworkGameManager>().GetInParty(invitation.Content, invitation.SenderId, PartyGameMode.Read(invitation.partyGameMode));
        // Results other than Joined and Failed change nothing here.
        if (result == GetInPartyResult.Joined)
            // The chat's own way out leads home, whose loading would cover the lobby.
            ClientCoordinator.Instance?.ClosePopup(chat);
        else if (result == GetInPartyResult.Failed)
            ClientCoordinator.Instance?.OpenErrorPopup()?.ShowError(LocalizationManager.Get("common.time_join_this_game_has"));
    }
}
