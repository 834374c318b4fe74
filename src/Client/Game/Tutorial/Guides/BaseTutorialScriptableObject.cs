using System.Text.Json;
using System.Text.Json.Serialization;

namespace Brelta.Client;

/// <summary>A guide that explains a part of the game in a few steps; they stand in content/guides.json.</summary>
/// <param name="title">The key of its title.</param>
public sealed record BaseTutorialScriptableObject(TutorialTypes tutorialType, string title, TutorialItemData[] steps)
{
    // Never change once read, so that games running side by side can share them.
    static readonly Lazy<IReadOnlyList<BaseTutorialScriptableObject>> all = new(() =>
    {
        using var file = typeof(BaseTutorialScriptableObject).Assembly.GetManifestResourceStream("guides.json")!;
        return JsonSerializer.Deserialize(file, GuideJson.Default.BaseTutorialScriptableObjectArray)!;
    });

    public static IReadOnlyList<BaseTutorialScriptableObject> All => all.Value;
}

[JsonSourceGenerationOptions(UseStringEnumConverter = true, UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow)]
[JsonSerializable(typeof(BaseTutorialScriptableObject[]))]
sealed partial class GuideJson : JsonSerializerContext;
