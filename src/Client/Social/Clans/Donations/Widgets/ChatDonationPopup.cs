/*
 * Offers one row for each ticket type and sends a request for the one pressed. OnOpen slides the
 * sheet in and binds the rows to what is already held; RefreshAsync then fetches the hub, binds
 * them again and passes the badge and the pin on to the chat. The stored hub and cooldown end
 * decide whether asking is refused, both in BindRows and once more in OnCreateClicked.
 */
namespace Brelta.Client;

/// <summary>Slides up over the clan's chat, to ask for a ticket. It lives as long as the chat.</summary>
public sealed class ChatDonationPopup : Popup
{
    const float ChatPopupStartPoint = 1070;
    const double SlideSeconds = 0.28;

    public readonly DonationTypeRequestRow[] typeRows;

    readonly AllData allData = ServiceLocator.Get<AllData>();
    readonly ChatGroupPopup chatGroupPopup;
    readonly Sheet sheet = new("donation.request_default", Look.Green, "heart-gift") { Width = 1000, Gap = 20 };
    readonly TextPrefab cooldownHintText = new(fontSize: Look.Heading) { Weight = Weight.Bold, Color = Look.Price };
    readonly Row timerGO = new() { Name = "Cooldown", Gap = 18, Along = Align.Center, Active = false };
    DonationHubDto? hub;
    /// <summary>
    /// In Unix seconds by the client's clock; 0 means no cooldown.
    /// </summary>
    long cooldownEndsAtUnix;
    Timer? cooldownTicker;
    bool busy;

    public ChatDonationPopup(ChatGroupPopup chat)
    {
        this.chatGroupPopup = chat;
        Active = false;
        Blocks = true;
        timerGO.Add(new Image("hourglass") { Width = 56, Height = 56 }, new TextPrefab("donation.cooldown_until_next") { Color = Look.SoftInk }, cooldownHintText);
        sheet.Add(timerGO);
        typeRows = [.. Enum.GetValues<DonationAssetType>().Select(type => sheet.Add(new DonationTypeRequestRow(type, () => OnCreateClicked(type))))];
        closeButton = sheet.AddCloseButton();
        Add(new Column { Along = Align.End, Across = Align.Center, Padding = 36, Children = [sheet] });
    }

    static long Now => Host.Clock.Now.ToUnixTimeSeconds();

    bool IsOnCooldown => Now < cooldownEndsAtUnix;

    /// <summary>
    /// Until the first hub has arrived nothing is known to be pending, so nothing is blocked.
    /// </summary>
    bool BlockedByPending => hub is { canCreateRequest: false } || HasUncollectedOwnRequest;

    /// <summary>
    /// An own request blocks a new one until it is collected, cancelled or expired. A filled one
    /// that waits to be fetched therefore counts too, in whichever list it stands.
    /// </summary>
    bool HasUncollectedOwnRequest => hub is not null && hub.activeRequests.Concat(hub.completedRequests)
        .Any(request => request.IsBy(allData.thisPlayer?.UserId) && request is { IsCollected: false, IsCancelled: false, IsExpired: false });

    public override void OnOpen()
    {
        Active = true;
        sheet.Offset = new(0, ChatPopupStartPoint);
        sheet.MoveTo(default, SlideSeconds, Ease.OutCubic);
        // Binding first shows the last known state at once, and restarts the countdown, which
        // doesn't go on while the popup is closed.
        BindRows();
        Run(RefreshAsync);
    }

    public override void ClosePopup() => Active = false;

    protected override void OnDisabled() => cooldownTicker?.Cancel();

    protected override void Draw(Painter painter) => painter.Fill(Area, Look.Glass);

    public async Task RefreshAsync()
    {
        var answer = await Await(allData.GetDonationHub(chatGroupPopup.GetClanId));
        // A failed answer leaves the last good hub and cooldown in place, though the chat's pin is
        // given the answer either way.
        if (answer.success)
        {
            hub = answer;
            // The server may tell the time left: 600 becomes Now + 600.
            cooldownEndsAtUnix = DonationCooldown.NormalizeCooldownEndsAt(hub.myCooldownEndsAt, Now);
            chatGroupPopup.SetDonationBadge(hub.unseenDonateActivity);
        }

        BindRows();
        chatGroupPopup.RefreshDonationPinFromHub(answer);
    }

    /// <summary>Runs again each second of a cooldown, and so frees the rows at its end.</summary>
    void BindRows()
    {
        var isRefused = IsOnCooldown || BlockedByPending;
        foreach (var row in typeRows)
            row.Bind((hub?.inventory ?? allData.LocalDonationInventory).GetOwned(row.AssetType), isEnabled: hub?.config.enabled ?? true, isRefused);
        timerGO.Active = IsOnCooldown;
        cooldownHintText.SetText(DonationCooldown.FormatRemaining(cooldownEndsAtUnix, Now));
        // RefreshAsync calls this as well as the timer, so the old tick is cancelled first;
        // otherwise each extra call would start another chain of ticks.
        cooldownTicker?.Cancel();
        cooldownTicker = IsOnCooldown && Active ? After(1, BindRows, ClockKind.Real) : null;
    }

    async Task OnCreateClicked(DonationAssetType type)
    {
        if (busy || allData.TryBlockDonationIfInactive())
            return;
        if (IsOnCooldown || BlockedByPending)
        {
            // The cooldown is named first when both reasons hold.
            Toast.Plain(IsOnCooldown ? "donation.cooldown_recent" : "donation.pending_uncollected");
            return;
        }

        busy = true;
        var result = await Await(allData.CreateDonationRequest(chatGroupPopup.GetClanId, type));
        busy = false;
        if (result.success)
        {
            AnalyticsManager.Instance?.LogClanDonationRequest(type);
            chatGroupPopup.ApplyDonationChatMessage(result.chatMessage);
        }
        else
        {
            ShowActionError(result, "donation.create_failed");
        }

        // The hub is fetched after a refusal too, so that the rows follow the server's state; only
        // a success goes on to close the popup.
        await RefreshAsync();
        if (!result.success)
            return;
        ClosePopup();
        // Whoever presses on doesn't mean the requests of others behind it, where gifts cost gems.
        PressGuard.NoteArrival(chatGroupPopup);
    }

    /// <param name="fallbackKey">For a refusal without a sentence.</param>
    public static void ShowActionError(DonationActionResultDto result, string fallbackKey) =>
        TextCautionNotif.instance?.Show(string.IsNullOrEmpty(result.error) ? LocalizationManager.Get(fallbackKey) : result.error, 0.2f);
}
