/*
 * Sends a friend request to a typed code and suggests people below the field. OnOpen starts
 * Suggest, whose cards are filtered by DropAcquaintances at once and again whenever the friends
 * change. Send asks the server and tells the outcome, or first opens a question when the player
 * has blocked that person; UnblockAndSend then does both steps.
 */
namespace Brelta.Client;

/// <summary>Asks somebody to be a friend by their code, and suggests a few people.</summary>
public sealed class SearchPeoplePopup : Popup
{
    /// <summary>
    /// The pause between one card's fade and the next: the third card, with index 2, starts after
    /// 0.06.
    /// </summary>
    const double CardDelay = 0.03;

    readonly AllData allData = ServiceLocator.Get<AllData>();
    readonly SubmitField userInviteCodeInputField = new() { MaxLength = 40 };
    /// <summary>
    /// Starts refused because the field is empty; InputFieldUpdated lifts that with the first
    /// character that isn't a blank.
    /// </summary>
    readonly Button sendInviteButton = new("friend.send_request", Tone.Green) { Name = "Send", Width = 250, Refused = true };
    readonly TextPrefab heading = new("friend.suggested", Look.Small) { Weight = Weight.Bold, Color = Look.SoftInk, Active = false };
    // The suggestions may come when the popup is in use, and move what the player is about to press.
    readonly SettlingColumn content = new() { Gap = 18, DistrustsNewcomers = true };

    public SearchPeoplePopup()
    {
        userInviteCodeInputField.Placeholder.Text = LocalizationManager.GetFormatted("friend.enter", LocalizationManager.Get("user_id.label"));
        userInviteCodeInputField.Changed += InputFieldUpdated;
        sendInviteButton.PressedAsync = Send;
        userInviteCodeInputField.Submitted = sendInviteButton.PressByKey;
        var entry = new Row { Gap = 16, Children = [new FieldFrame(userInviteCodeInputField) { Grow = 1 }, sendInviteButton] };
        var sheet = new Sheet("friend.find", Look.Blue, "handshake") { Width = 940, Children = [entry, heading, content] };
        closeButton = sheet.AddCloseButton();
        Body = sheet;
    }

    public override void OnOpen()
    {
        base.OnOpen();
        ArriveWith(Suggest);
    }

    /// <summary>
    /// Follows the friends only while enabled. OnDisabled has to remove the same handler, or the
    /// list would keep calling a popup that is no longer shown.
    /// </summary>
    protected override void OnEnabled() => allData.Friends.FriendsChanged += DropAcquaintances;

    protected override void OnDisabled() => allData.Friends.FriendsChanged -= DropAcquaintances;

    protected override void PlayOpenAnimation()
    {
        base.PlayOpenAnimation();
        userInviteCodeInputField.Focus();
    }

    /// <summary>
    /// Suggestions are an extra: a failure is only logged, and requests by code still work. A
    /// cancellation is passed on to the caller.
    /// </summary>
    async Task Suggest()
    {
        try
        {
            SetData(await Await(allData.GetSuggestList()));
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            Log.Warning(nameof(SearchPeoplePopup), $"No suggestions: {error.Message}");
        }
    }

    /// <summary>The cards take their room at once and appear in turn.</summary>
    void SetData(List<PlayerInfo> suggested)
    {
        heading.Active = suggested.Count > 0;
        foreach (var (index, person) in suggested.Index())
        {
            // Added transparent rather than later, so that the fading cards don't push each other
            // about.
            var card = content.Add(new SearchPeopleUserCard { Alpha = 0 });
            card.SetInfo(person);
            card.FadeTo(1, 0.15).After(index * CardDelay);
        }

        // The list may name people who are already known, so the filter runs once before any
        // change of friends.
        DropAcquaintances();
    }

    /// <summary>Whoever is a friend by now, or has a request either way, is no suggestion any more.</summary>
    void DropAcquaintances()
    {
        // Collected into a list first, because destroying cards changes the children that the
        // search walks through.
        var acquaintances = content.FindAll<SearchPeopleUserCard>().Where(card => allData.Friends.PersonOf(card.GetPlayerInfo()!.UserId) is not null).ToList();
        if (acquaintances.Count == 0)
            return;
        acquaintances.ForEach(card => card.Destroy());
        // The heading goes with the last card.
        heading.Active = content.Find<SearchPeopleUserCard>() is not null;
        // The sheet shrinks towards its middle, and everything on it moves.
        PressGuard.Distrust(this);
    }

    public static string ConvertToEnglishDigits(string text) => LocalizationManager.ReadTyped(text);

    void InputFieldUpdated(string text)
    {
        // Puts the converted digits back into the field, so that Send reads the code in that form.
        userInviteCodeInputField.Write(ConvertToEnglishDigits(text));
        sendInviteButton.Refused = string.IsNullOrWhiteSpace(text);
    }

    async Task Send()
    {
        var code = userInviteCodeInputField.Text;
        if (string.IsNullOrWhiteSpace(code))
        {
            Toast.Error("friend.enter_code_first");
            return;
        }

        // Plainly awaited: what came of it is told also when the popup has closed.
        var result = await allData.RequestFriendShip(code);
        // Without a block the outcome is told at once. Otherwise nothing more is sent until the
        // player agrees, and the question stays open during the call because UnblockAndSend closes
        // it.
        if (!result.NeedsUnblockConfirm)
            Tell(result);
        else if (ClientCoordinator.Instance is { } coordinator && await coordinator.OpenPopup<ConfirmationPopup>() is { } question)
            question.InitializeWithoutClose(result.Message, () => Run(() => ServerChange.Do(this, () => UnblockAndSend(code, result.TargetUserId, question))));
    }

    /// <summary>
    /// The question may be gone by the time the answer comes, hence the check before closing it.
    /// The outcome is told either way.
    /// </summary>
    async Task UnblockAndSend(string code, string? targetUserId, ConfirmationPopup question)
    {
        var result = await allData.UnblockAndRequestFriendShip(code, targetUserId);
        question.Live()?.ClosePopup();
        Tell(result);
    }

    /// <summary>
    /// Static, since it needs nothing of the popup and may run after that has closed.
    /// </summary>
    static void Tell(FriendShipRequestResult result)
    {
        if (result.Success)
            TextCautionNotif.instance?.ShowSuccess(result.Message);
        else
            TextCautionNotif.instance?.ShowError(result.Message);
    }
}
