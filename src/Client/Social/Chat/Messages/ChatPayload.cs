/*
 * Turns the JSON text of a channel message into a ChatMessageDto in up to three attempts: a typed
 * read, a read of chosen keys, and at last a message whose Content is the raw text. The first two
 * run through TryRead, which turns a JsonException into null so that the next can follow.
 * Whichever succeeds, NormalizeDonationFields then brings the donation's ids and flag into line.
 * Loader.LoadChat calls this first and writes the channel's own id and time over the result.
 */
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Brelta.Client;

/// <summary>Reads the content of a channel's message. Other games wrote it, so as much as can be read is kept.</summary>
static class ChatPayload
{
    const string Tag = "Chat";

    /// <summary>What is no message at all becomes the text of one.</summary>
    public static ChatMessageDto DeserializeChatPayload(string? content)
    {
        // Removed messages come without content, so empty input is normal here and gives a message
        // with default fields instead of a warning.
        if (string.IsNullOrEmpty(content))
            return new();
        // Null moves on to the next attempt, whether an exception or the read itself gave it. The
        // plain text hello is no JSON object, so it ends as Content = "hello".
        var message = TryRead(() => Wire.Read<ChatMessageDto>(content), "DeserializeChatPayload typed parse failed", ". Trying JObject fallback.")
            ?? TryRead(() => ReadKeyByKey(content), "DeserializeChatPayload JObject fallback failed")
            ?? new() { Content = content };
        NormalizeDonationFields(message);
        return message;
    }

    /// <summary>
    /// Catches JsonException only; any other exception leaves DeserializeChatPayload and reaches
    /// its caller.
    /// </summary>
    static T? TryRead<T>(Func<T?> read, string failure, string next = "") where T : class
    {
        try
        {
            return read();
        }
        catch (JsonException error)
        {
            Log.Warning(Tag, $"{failure}: {error.Message}{next}");
            return null;
        }
    }

    /// <summary>
    /// Only the keys named here survive this attempt; other fields, such as SenderName or
    /// packageId, keep their defaults. A donation that fails its typed read is read key by key too,
    /// outside the inner TryRead, so a JsonException there gives up this whole attempt.
    /// </summary>
    static ChatMessageDto ReadKeyByKey(string content)
    {
        var json = Wire.TryParse(content) ?? throw new JsonException("The content is no object.");
        return new()
        {
            Content = Wire.Read<string>(json["Content"] ?? json["content"]),
            IsGroupMessage = Wire.Read<bool>(json["IsGroupMessage"] ?? json["isGroupMessage"]),
            isDonationMessage = Wire.Read<bool>(json["isDonationMessage"]),
            stickerMassage = Wire.Read<bool>(json["stickerMassage"]),
            isPartyMessage = Wire.Read<bool>(json["isPartyMessage"]),
            friendGiftPackage = Wire.Read<bool>(json["friendGiftPackage"]),
            donationRequestId = Wire.Read<string>(json["donationRequestId"]),
            donation = json["donation"] is JsonObject donation
                ? TryRead(() => Wire.Read<DonationRequestDto>(donation), "donation nested parse failed") ?? ReadKeyByKey(donation)
                : null,
        };
    }

    /// <summary>
    /// A missing slotsTotal counts as 1, and a missing requestId is taken from id.
    /// </summary>
    static DonationRequestDto ReadKeyByKey(JsonObject donation) => new()
    {
        requestId = Wire.Read<string>(donation["requestId"] ?? donation["id"]),
        id = Wire.Read<string>(donation["id"]),
        type = Wire.Read<string>(donation["type"]),
        clanId = Wire.Read<string>(donation["clanId"]),
        status = Wire.Read<string>(donation["status"]),
        requesterId = Wire.Read<string>(donation["requesterId"]),
        requesterName = Wire.Read<string>(donation["requesterName"]),
        gemCost = Wire.Read<int>(donation["gemCost"]),
        xpReward = Wire.Read<int>(donation["xpReward"]),
        slotsTotal = Wire.Read<int?>(donation["slotsTotal"]) ?? 1,
        slotsFilled = Wire.Read<int>(donation["slotsFilled"]),
        collectableAmount = Wire.Read<int>(donation["collectableAmount"]),
        version = Wire.Read<int>(donation["version"]),
        createdAt = Wire.Read<long?>(donation["createdAt"]),
        cooldownUntil = Wire.Read<long?>(donation["cooldownUntil"]),
    };

    /// <summary>
    /// The order matters, as the first step feeds the second. A donation with id "d7" and no
    /// requestId gets requestId "d7", and a message without donationRequestId then gets "d7" as
    /// well.
    /// </summary>
    static void NormalizeDonationFields(ChatMessageDto message)
    {
        if (message.donation is { } donation)
        {
            if (string.IsNullOrEmpty(donation.requestId) && !string.IsNullOrEmpty(donation.id))
                donation.requestId = donation.id;
            if (string.IsNullOrEmpty(message.donationRequestId))
                message.donationRequestId = donation.requestId;
        }

        // Only ever raises the flag. A message that carries nothing but a donationRequestId counts
        // as a donation too, and LoadChat makes it a group message unless it came through a direct
        // channel.
        message.isDonationMessage |= message.donation is not null || !string.IsNullOrEmpty(message.donationRequestId);
    }
}
