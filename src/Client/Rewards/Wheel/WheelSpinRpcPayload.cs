/*
 * Turns the slices on display into JSON objects: a kind for which BundleKey has a key goes in as a
 * reward under that key, another by the name of its item with its value.
 */
using System.Text.Json.Nodes;

namespace Brelta.Client;

public static class WheelSpinRpcPayload
{
    /// <summary>Tells the server which wheel the player sees, so that it can name the slice to stop at.</summary>
    public static JsonArray BuildSlotsFromUiSlices(IReadOnlyList<RewardDto?>? slices)
    {
        var slots = new JsonArray();
        foreach (var (index, slice) in (slices ?? []).Index())
        {
            // A gap is skipped but still counted, so a list of A, null, B gives the indexes 0 and
            // 2.
            if (slice is null)
                continue;
            slots.Add(BundleKey(slice.item) is { } key
                ? new JsonObject { ["index"] = index, ["reward"] = new JsonObject { [key] = slice.content } }
                : new JsonObject { ["index"] = index, ["item"] = slice.item.ToString(), ["value"] = slice.content });
        }

        return slots;
    }

    static string? BundleKey(RewardItem item) => item switch
    {
        RewardItem.Coin => "coinCount",
        RewardItem.Gem => "gemCount",
        RewardItem.Avatar => "avatarId",
        RewardItem.Dice => "diceId",
        _ => null,
    };
}
