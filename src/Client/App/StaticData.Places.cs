/*
 * Lists the places a clan can choose and turns a stored tag into the text to show. The English tag
 * is the key, and the Persian name serves only right-to-left languages.
 */
namespace Brelta.Client;

// The towns that clans may name as their home.
public sealed partial class StaticData
{
    /// <summary>
    /// Also the key of the list's first entry. GetCityTagDisplay catches it before the lookup, so
    /// its text there comes from the localization and not from the list.
    /// </summary>
    const string NoPlace = "en";

    /// <summary>The capitals of the provinces in the order in which they are offered: tag to Persian name.</summary>
    public readonly IReadOnlyDictionary<string, string> IranCapitals = new OrderedDictionary<string, string>
    {
        [NoPlace] = "بدون تگ مکانی",
        ["Tehran"] = "تهران",
        ["Tabriz"] = "تبریز",
        ["Urmia"] = "ارومیه",
        ["Ardabil"] = "اردبیل",
        ["Esfahan"] = "اصفهان",
        ["Karaj"] = "کرج",
        ["Ilam"] = "ایلام",
        ["Bushehr"] = "بوشهر",
        ["Shahr-e Kord"] = "شهرکرد",
        ["Birjand"] = "بیرجند",
        ["Mashhad"] = "مشهد",
        ["Bojnord"] = "بجنورد",
        ["Ahvaz"] = "اهواز",
        ["Zanjan"] = "زنجان",
        ["Semnan"] = "سمنان",
        ["Zahedan"] = "زاهدان",
        ["Shiraz"] = "شیراز",
        ["Qazvin"] = "قزوین",
        ["Qom"] = "قم",
        ["Sanandaj"] = "سنندج",
        ["Kerman"] = "کرمان",
        ["Kermanshah"] = "کرمانشاه",
        ["Yasuj"] = "یاسوج",
        ["Gorgan"] = "گرگان",
        ["Rasht"] = "رشت",
        ["Khorramabad"] = "خرم\u200Cآباد",
        ["Sari"] = "ساری",
        ["Arak"] = "اراک",
        ["Bandar Abbas"] = "بندرعباس",
        ["Hamedan"] = "همدان",
        ["Yazd"] = "یزد",
    };

    public string GetCityTagDisplay(string? tag)
    {
        if (string.IsNullOrEmpty(tag) || tag == NoPlace)
            return LocalizationManager.Get("clan.no_location");
        // "Tabriz" becomes "تبریز" in a right-to-left language and stays "Tabriz" in others. A tag
        // that the list lacks is shown as it is.
        return LocalizationManager.IsRightToLeft ? IranCapitals.GetValueOrDefault(tag, tag) : tag;
    }
}
