using System.Text.Json;
using System.Text.Json.Nodes;

namespace Brelta.Client;

// The gifts that there are for friends, and accepting one.
public sealed partial class AllData
{
    const string FriendGiftTag = "FriendGift";

    /// <summary>Fetches the gifts that can be given to friends now. Null when no answer came that could be read.</summary>
    public async Task<List<FriendGiftPackageDto>?> FetchFriendGiftPackages(bool showLoading = true)
    {
        var result = await WithLoading(LoadingSource.Other, showLoading, handler.GetFriendGiftPackages);
        try
        {
            return result.Data is { } reply ? ParseFriendGiftPackagesJson(reply) : null;
        }
        catch (JsonException error)
        {
            Log.Warning(nameof(AllData), $"FetchFriendGiftPackages parse error: {error.Message}");
            return null;
        }
    }

    /// <summary>Reads the gifts out of a reply, in which their list may stand alone, under one of several keys, or inside a text.</summary>
    public static List<FriendGiftPackageDto> ParseFriendGiftPackagesJson(string? text)
    {
        if (string.IsNullOrWhiteSpace(text))
            return [];
        var reply = JsonNode.Parse(text);
        if (reply is JsonValue value && value.TryGetValue(out string? inner) && !string.IsNullOrWhiteSpace(inner))
            reply = JsonNode.Parse(inner);

        JsonNode?[] places = [reply, Under(reply, "packages"), Under(reply, "Packages"), Under(Under(reply, "data"), "packages"), Under(Under(reply, "result"), "packages")];
        if (places.OfType<JsonArray>().FirstOrDefault() is { } packages)
            return [.. packages.OfType<JsonObject>().Select(ReadFriendGiftPackage).Where(package => package.isActive)];
        Log.Warning(FriendGiftTag, "No packages array in RPC payload.");
        return [];

        static JsonNode? Under(JsonNode? node, string key) => (node as JsonObject)?[key];
    }

    static FriendGiftPackageDto ReadFriendGiftPackage(JsonObject token)
    {
        FriendGiftPackageDto package;
        try
        {
            package = Wire.Read<FriendGiftPackageDto>(token) ?? new();
        }
        catch (JsonException)
        {
            package = new() { id = WireValues.ReadText(token["id"]) };
        }
        package.ApplyBilingualFieldsFromToken(token);
        if (token.ContainsKey("isActive"))
            package.isActive = !"false".Equals(WireValues.ReadText(token["isActive"]), StringComparison.OrdinalIgnoreCase);
        if (package.isActive)
        {
            Log.Info(FriendGiftTag, $"id={package.id} foreign={LocalizationManager.IsForeign} lang={LocalizationManager.CurrentLanguage} "
                + $"name_en='{package.name_en}' localized='{package.LocalizedName}'");
        }
        return package;
    }

    /// <summary>Collects a friend's gift. Null when no answer came that could be read.</summary>
    public async Task<ReceivedPlayerGiftResponse?> ReceivedPlayerGift(string messageId, bool showLoading = true)
    {
        var result = await WithLoading(LoadingSource.Other, showLoading, () => handler.ReceivedPlayerGift(messageId));
        try
        {
            return result.Success ? Wire.Read<ReceivedPlayerGiftResponse>(result.Data) : null;
        }
        catch (JsonException error)
        {
            Log.Warning(nameof(AllData), $"ReceivedPlayerGift parse error: {error.Message}");
            return null;
        }
    }
}
