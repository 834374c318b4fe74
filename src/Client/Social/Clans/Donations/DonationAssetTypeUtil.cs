/*
 * Turns a DonationAssetType into the server ids, ticket kinds, sprites, prices and localized words
 * that a donation needs, and server ids back into the type. The type mappings are switches whose
 * last arm is the reroll ticket, so an unknown value ends as a reroll and not as an exception. The
 * labels are looked up again at each read. DonationRequestDto gets its type through FromServerId,
 * and DonationConfigDto finds its entry through ToServerId.
 */
namespace Brelta.Client;

/// <summary>The names of the tickets that can be donated, and the words around a donation.</summary>
public static class DonationAssetTypeUtil
{
    /// <summary>
    /// These must stay constants in lower case, because FromServerId uses them as patterns against
    /// text that it has lowered.
    /// </summary>
    public const string Reroll = "reroll";
    public const string Redraw = "redraw";
    public const string Escape = "escape";

    public static string DefaultRequestLabel => LocalizationManager.Get("donation.request_default");
    [Spare] public static string MonthlyCountLabel => LocalizationManager.Get("donation.monthly_count_label");
    [Spare] public static string CooldownUntilNextLabel => LocalizationManager.Get("donation.cooldown_until_next");
    [Spare] public static string RequestButtonLabel => LocalizationManager.Get("donation.request_button");
    [Spare] public static string DonateButtonLabel => LocalizationManager.Get("donation.donate_button");
    [Spare] public static string CollectButtonLabel => LocalizationManager.Get("donation.collect_button");
    [Spare] public static string YourInventoryLabel => LocalizationManager.Get("donation.your_inventory");
    [Spare] public static string RewardFromThisDonationLabel => LocalizationManager.Get("donation.reward_from_this");
    public static string CompletedLabel => LocalizationManager.Get("donation.completed");
    public static string WaitingToReceiveLabel => LocalizationManager.Get("donation.waiting_to_receive");

    /// <summary>The name under which the server knows a ticket.</summary>
    public static string ToServerId(DonationAssetType type) => type switch
    {
        DonationAssetType.Redraw => Redraw,
        DonationAssetType.Escape => Escape,
        _ => Reroll,
    };

    /// <summary>
    /// Trims and lowers the id before matching, so " Escape_Card " gives Escape. Null, empty and
    /// unknown ids give Reroll, so the result doesn't tell whether the id was known.
    /// </summary>
    public static DonationAssetType FromServerId(string? id) => id?.Trim().ToLowerInvariant() switch
    {
        Redraw => DonationAssetType.Redraw,
        Escape or "scapecard" or "escape_card" => DonationAssetType.Escape,
        _ => DonationAssetType.Reroll,
    };

    public static TicketKind ToTicketKind(DonationAssetType type) => type switch
    {
        DonationAssetType.Redraw => TicketKind.RedrawTicket,
        DonationAssetType.Escape => TicketKind.EscapeCardTicket,
        _ => TicketKind.RerollTicket,
    };

    public static Picture SpriteOf(DonationAssetType type) => TicketsHolder.GetSprite(ToTicketKind(type))!;

    /// <summary>The price in gems for a request that names none.</summary>
    public static int DefaultGemCost(DonationAssetType type) => DonationConfigDto.CreateClientFallback().GetType(type)!.gemCost;

    /// <summary>
    /// Gives the localization key and not the words; DisplayName looks the words up.
    /// </summary>
    public static string TypeKey(DonationAssetType type) => type switch
    {
        DonationAssetType.Redraw => "donation.type.redraw",
        DonationAssetType.Escape => "donation.type.escape",
        _ => "donation.type.reroll",
    };

    public static string DisplayName(DonationAssetType type) => LocalizationManager.Get(TypeKey(type));

    [Spare]
    public static string DisplayNameFa(DonationAssetType type) => DisplayName(type);

    /// <summary>
    /// Null and empty names become the localized word for a player; a name of blanks is kept as it
    /// is.
    /// </summary>
    public static string ResolveRequesterName(string? name) => string.IsNullOrEmpty(name) ? LocalizationManager.Get("common.player") : name;

    /// <summary>Who asks for what, in the one line that is pinned over the clan's chat. It is markup.</summary>
    public static string FormatPinSummary(string? requesterName, DonationAssetType type, bool viewerIsRequester) => viewerIsRequester
        ? LocalizationManager.GetFormatted("donation.pin_summary_own", DisplayName(type))
        : LocalizationManager.GetFormatted("donation.pin_summary", [RichText.Name(ResolveRequesterName(requesterName)), DisplayName(type)]);

    [Spare]
    public static string FormatPinSummary(string? requesterName, string? typeId, bool viewerIsRequester) =>
        FormatPinSummary(requesterName, FromServerId(typeId), viewerIsRequester);

    /// <summary>
    /// A null request gives the plain default label. Otherwise IsBy decides between the wording for
    /// the requester, which carries no name, and the wording for others.
    /// </summary>
    public static string FormatPinSummary(DonationRequestDto? request, string? viewerId) =>
        request is null ? DefaultRequestLabel : FormatPinSummary(request.requesterName, request.assetType, request.IsBy(viewerId));
}
