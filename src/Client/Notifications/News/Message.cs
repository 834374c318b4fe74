using System.Text.Json.Serialization;

namespace Brelta.Client;

/// <summary>One item of the news.</summary>
public sealed class Message
{
    public int id;
    public string? text;
    public string? text_fa;
    public string? text_en;

    /// <summary>The address of the picture.</summary>
    public string? url;

    public string? image_url_foreign;
    public bool isActive;

    /// <summary>What the button opens.</summary>
    public string? redirectToAddress;

    public string? okButtonText;
    public string? okButtonText_fa;
    public string? okButtonText_en;

    /// <summary>Pops up by itself until it was read.</summary>
    public bool showTheBanner;

    public string? sentDate;

    [JsonIgnore] public string LocalizedText => LocalizationManager.PickPreferLegacy(text_fa, text_en, text);
    [JsonIgnore] public string LocalizedOkButtonText => LocalizationManager.PickPreferLegacy(okButtonText_fa, okButtonText_en, okButtonText);
    [JsonIgnore] public string LocalizedImageUrl => LocalizationManager.PickUrl(url, image_url_foreign);

    /// <summary>A misspelt key that some stored news have.</summary>
    [JsonInclude]
    string? taxt_en
    {
        set
        {
            if (!string.IsNullOrWhiteSpace(value) && string.IsNullOrWhiteSpace(text_en))
                text_en = value;
        }
    }
}
