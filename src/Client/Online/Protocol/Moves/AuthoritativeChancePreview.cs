/*
 * Gathers the drawn chance card from whichever shape a message uses: a nested object, a text
 * holding such an object, or loose keys beside other data. Every parser ends in IfItNamesACard, so
 * callers get null instead of a card without number and type. The parsers leave TileId at -1;
 * AuthoritativeLandingPlan fills it with the landing tile. ToChanceCardConfig then turns the card
 * into what the game shows, and ResolveAcceptOpcode picks the message that accepts it.
 */
using System.Text.Json.Nodes;

namespace Brelta.Client;

/// <summary>The chance card that the server drew for a landing.</summary>
public sealed class AuthoritativeChancePreview
{
    /// <summary>
    /// From 0, as the index into the catalog; -1 means that the message gave no number.
    /// </summary>
    public int CardId = -1;
    public string? Type;

    /// <summary>Money, or steps.</summary>
    public int Value;

    /// <summary>Where it was drawn, -1 when the message doesn't say.</summary>
    public int TileId = -1;

    public string? Description;
    public string? DescriptionFa;
    public string? DescriptionEn;

    [Spare]
    public string LocalizedDescription => ToChanceCardConfig().description;

    /// <summary>The card of which only its number is known.</summary>
    public static AuthoritativeChancePreview OfCatalog(int cardId) => ChanceCardManager.Catalog.ElementAtOrDefault(cardId) is { } card
        ? new() { CardId = cardId, Type = card.Type.ToString(), Value = card.Value }
        : new() { CardId = cardId };

    /// <summary>
    /// Unlike ResolveAcceptOpcode this never throws: a missing or unknown type becomes GetMoney, so
    /// a card can be shown even when only its number came.
    /// </summary>
    public static ChanceType ParseChanceType(string? type) =>
        type.Mentions("Move") ? ChanceType.Move
        : type.Mentions("Give") ? ChanceType.GiveMoney
        : ChanceType.GetMoney;

    /// <summary>The message with which a card of this type is accepted.</summary>
    public static long ResolveAcceptOpcode(string? chanceType) => chanceType switch
    {
        null or "" => throw new InvalidOperationException("Missing chanceType for accept"),
        _ when chanceType.Mentions("Move") => OpCodes.MoveForChance,
        _ when chanceType.Mentions("Give") => OpCodes.PayForChance,
        _ when chanceType.Mentions("Get") => OpCodes.RecieveForChance,
        _ => throw new InvalidOperationException($"Unknown chanceType: {chanceType}"),
    };

    /// <summary>
    /// A missing Description becomes an empty text, while the Persian and English ones stay null.
    /// The key is resolved from the raw number, which may be -1, together with the parsed type.
    /// </summary>
    public ChanceCardConfig ToChanceCardConfig() => new()
    {
        ChanceType = ParseChanceType(Type),
        value = Value,
        serverDescription = Description ?? "",
        serverDescriptionFa = DescriptionFa,
        serverDescriptionEn = DescriptionEn,
        localizationKey = ChanceCardConfig.ResolveLocalizationKey(CardId, ParseChanceType(Type), Value, DescriptionFa, Description),
    };

    /// <summary>
    /// A chancePreview text decides alone: if no card can be read from it, the result is null and
    /// the loose keys are not tried. Number, type and value are taken from loose keys only under
    /// their chance names, because a flat state holds other data too.
    /// </summary>
    public static AuthoritativeChancePreview? TryParseFromState(IReadOnlyDictionary<string, string>? state) => state.Text("chancePreview") is { } json
        ? TryParseFromJsonString(json)
        : AmongOtherKeys(state, state.Int("chanceCardId", "chance_card_id"), state.Present("chanceType", "chance_type"), state.Int("chanceValue", "chance_value"));

    public static AuthoritativeChancePreview? TryParseFromJsonString(string? json) => TryParseFromToken(Wire.TryParse(json));

    /// <summary>From an object that holds only the card, or a text that holds such an object.</summary>
    public static AuthoritativeChancePreview? TryParseFromToken(JsonNode? token)
    {
        // A JSON value is taken as text, parsed, and sent through this method again. Null and
        // arrays give null.
        if (token is not JsonObject card)
            return token is JsonValue ? TryParseFromJsonString(FlatMessage.TextOf(token)) : null;
        var members = FlatMessage.ScalarsOf(card);
        return new AuthoritativeChancePreview
        {
            CardId = members.Int("cardId", "card_id") ?? -1,
            Type = members.Present("type", "chance_type"),
            Value = members.Int("value") ?? 0,
            Description = members.Present("description", "chanceDescription"),
            DescriptionFa = members.Present("description_fa", "chanceDescription_fa"),
            DescriptionEn = members.Present("description_en", "chanceDescription_en"),
        }.IfItNamesACard();
    }

    /// <summary>
    /// Looks in a whole message, not in an object made for the card. The pending card goes first,
    /// and the loose keys are read only when it names no card.
    /// </summary>
    public static AuthoritativeChancePreview? TryParseFlatFromJObject(JsonObject root)
    {
        if (TryParseFromToken(root.First("pending_chance_resolve", "pendingChanceResolve")) is { } pending)
            return pending;
        var state = FlatMessage.ScalarsOf(root);
        // The bare names stand last in each list, behind the ones that speak of chance, since in a
        // whole message cardId, type or value may belong to something else.
        return AmongOtherKeys(state, FlatMessage.ToInt(state.Present("chanceCardId", "chance_card_id", "cardId", "card_id")),
            state.Present("chanceType", "chance_type", "type"), FlatMessage.ToInt(state.Present("chanceValue", "chance_value", "value")));
    }

    static AuthoritativeChancePreview? AmongOtherKeys(IReadOnlyDictionary<string, string>? state, int? cardId, string? type, int? value) =>
        new AuthoritativeChancePreview
        {
            CardId = cardId ?? -1,
            Type = type,
            Value = value ?? 0,
            Description = state.Present("chanceDescription", "chance_description", "description"),
            DescriptionFa = state.Present("chanceDescription_fa", "chance_description_fa", "description_fa"),
            DescriptionEn = state.Present("chanceDescription_en", "chance_description_en", "description_en"),
        }.IfItNamesACard();

    /// <summary>
    /// Either a number or a type is enough. Number 0 is a card, but a value of 500 with neither is
    /// not.
    /// </summary>
    AuthoritativeChancePreview? IfItNamesACard() => CardId >= 0 || !string.IsNullOrEmpty(Type) ? this : null;
}
