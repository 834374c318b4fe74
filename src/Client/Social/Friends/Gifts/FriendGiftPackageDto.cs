using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace Brelta.Client;

/// <summary>One of the gifts that the server has for friends.</summary>
public sealed class FriendGiftPackageDto
{
    public string? id;
    public string? name, name_fa, name_en;
    public string? description, description_fa, description_en;
    public bool isActive = true;

    [Alias("reward")]
    public FriendGiftRewardsData? rewards;

    [JsonIgnore] public FriendGiftKind kind => FriendGiftKindMapper.FromPackageId(id);

    [JsonIgnore] public string LocalizedName => Pick(name_fa, name_en, name);

    [JsonIgnore] public string LocalizedDescription => Pick(description_fa, description_en, description);

    static bool PreferEnglishCopy => LocalizationManager.IsForeign || LocalizationManager.CurrentLanguage == Language.English;

    /// <summary>Reads the texts. Each may come under one of two keys; a blank one counts as missing.</summary>
    public void ApplyBilingualFieldsFromToken(JsonObject token)
    {
        name = Given("name") ?? name;
        description = Given("description") ?? description;
        name_fa = Given("name_fa") ?? Given("nameFa") ?? name_fa;
        name_en = Given("name_en") ?? Given("nameEn") ?? name_en;
        description_fa = Given("description_fa") ?? Given("descriptionFa") ?? description_fa;
        description_en = Given("description_en") ?? Given("descriptionEn") ?? description_en;

        string? Given(string key) => WireValues.ReadText(token[key])?.Trim() is { Length: > 0 } text ? text : null;
    }

    /// <summary>An English reader never gets the Persian text.</summary>
    static string Pick(string? fa, string? en, string? plain) => PreferEnglishCopy ? en?.Trim() ?? "" : LocalizationManager.PickPreferLegacy(fa, en, plain);
}
