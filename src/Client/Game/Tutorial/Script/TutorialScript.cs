using System.Text.Json;
using System.Text.Json.Serialization;

namespace Brelta.Client;

/// <summary>What content/tutorial.json holds.</summary>
/// <param name="loadStepDelay">Seconds before a card comes, so that the player sees what it is about.</param>
public sealed record TutorialScript(double loadStepDelay, TutorialLevel[] tutorialLevels)
{
    // Never changes once read, so that games running side by side can share it.
    static readonly Lazy<TutorialScript> shipped = new(() =>
    {
        using var file = typeof(TutorialScript).Assembly.GetManifestResourceStream("tutorial.json")!;
        return JsonSerializer.Deserialize(file, TutorialJson.Default.TutorialScript)!;
    });

    public static TutorialScript Shipped => shipped.Value;
}

[JsonSourceGenerationOptions(UseStringEnumConverter = true, UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow)]
[JsonSerializable(typeof(TutorialScript))]
sealed partial class TutorialJson : JsonSerializerContext;
