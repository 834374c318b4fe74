using System.Globalization;

namespace Brelta.Client;

/// <summary>
/// The language and region of the game, and every text service. The language is never chosen on its own:
/// players of the home region see Persian, all others English.
/// </summary>
public static partial class LocalizationManager
{
    public const string DefaultTable = "UI";
    public const string CosmeticsTable = "Cosmetics";
    public const string EmptyKey = "common.empty";
    public const string PersianLocaleCode = "fa";
    public const string EnglishLocaleCode = "en";
    public const string RegionCodeFa = "fa";
    public const string RegionCodeEn = "en";
    public const string LanguagePrefsKey = "brelta_language_v1";
    public const string AccountRegionPrefsKey = "brelta_account_region_v1";
    public const Language FallbackLanguage = Language.Persian;

    /// <summary>Lives as long as the running game.</summary>
    sealed class State
    {
        public Language Language = FallbackLanguage;
        public Region Region = Region.Persian;
        public bool Bootstrapped;
        public bool ShowKeys;
        public Action<Language>? Changed;

        public State() => TellEngine(FallbackLanguage);
    }

    static State Current => Host.Current.Own<State>();

    public static Language CurrentLanguage => Current.Language;

    public static Region CurrentRegion => Current.Region;

    public static bool IsForeign => CurrentRegion == Region.Foreign;

    public static bool IsRightToLeft => CurrentLanguage == Language.Persian;

    /// <summary>The region as the game server writes it.</summary>
    public static string AccountRegionCode => RegionToCode(CurrentRegion);

    /// <summary>Raised whenever a language was applied, also when it is the same again. Texts on the screen refresh themselves.</summary>
    public static event Action<Language> LanguageChanged
    {
        add => Current.Changed += value;
        remove => Current.Changed -= value;
    }

    /// <summary>For translators: every text shows its key.</summary>
    public static bool ShowKeys
    {
        get => Current.ShowKeys;
        set
        {
            // Applying the language reads all texts of it.
            if (value == Current.ShowKeys)
                return;
            Current.ShowKeys = value;
            ApplyCurrentLocale(notifyListeners: true);
        }
    }

    /// <summary>Decides region and language, once for each running game and before its first scene.</summary>
    public static void Bootstrap()
    {
        if (Current.Bootstrapped)
            return;
        Current.Bootstrapped = true;
        Current.Region = StartRegion();
        Current.Language = LanguageOf(CurrentRegion);
        ApplyCurrentLocale(notifyListeners: true);
    }

    public static void EnsureLanguageApplied()
    {
        if (Current.Bootstrapped)
            ApplyRegionInternal(StartRegion(), persistPrefs: false, notifyListeners: true);
        else
            Bootstrap();
    }

    /// <summary>The server's record of the player wins over the guess and over what was stored.</summary>
    public static void SyncAccountRegionFromPlayerMeta(string? serverRegion)
    {
        Bootstrap();
        if (TryParseRegionCode(serverRegion, out var region) && region != CurrentRegion)
            ApplyRegionInternal(region, persistPrefs: true, notifyListeners: true);
        else
            Preferences.Current.Set(AccountRegionPrefsKey, AccountRegionCode);
    }

    /// <summary>Applies and announces the language of the region again; the one that is asked for plays no part.</summary>
    public static void SetLanguage(Language language)
    {
        Current.Language = LanguageOf(CurrentRegion);
        StoreLanguage();
        ClearSpriteCache();
        ApplyCurrentLocale(notifyListeners: true);
    }

    public static void ToggleLanguage() => SetLanguage(CurrentLanguage);

    public static string GetLocaleCode(Language language) => language == Language.English ? EnglishLocaleCode : PersianLocaleCode;

    public static string RegionToCode(Region region) => region == Region.Foreign ? RegionCodeEn : RegionCodeFa;

    public static bool TryParseRegionCode(string? code, out Region region)
    {
        switch (code?.Trim().ToLowerInvariant())
        {
            case "en" or "english" or "foreign":
                region = Region.Foreign;
                return true;
            case "fa" or "persian" or "iran":
                region = Region.Persian;
                return true;
            default:
                region = Region.Persian;
                return false;
        }
    }

    public static string GetDisplayName(Language language) => language == Language.English ? "English" : "فارسی";

    /// <summary>Numbers are read and written the same way on every device.</summary>
    public static void ForceInvariantNumberCulture()
    {
        var invariant = CultureInfo.InvariantCulture;
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.DefaultThreadCurrentUICulture = invariant;
        CultureInfo.CurrentCulture = CultureInfo.CurrentUICulture = invariant;
    }

    static Language LanguageOf(Region region) => region == Region.Foreign ? Language.English : Language.Persian;

    static Region StartRegion() =>
        TryParseRegionCode(Preferences.Current.GetText(AccountRegionPrefsKey), out var stored) ? stored : GuessRegion();

    static Region GuessRegion()
    {
        try
        {
            var zone = Host.Current.Clock.TimeZone;
            return LooksLikeHome(zone.Id) || LooksLikeHome(zone.StandardName) || LooksLikeHome(zone.DisplayName) ? Region.Persian : Region.Foreign;
        }
        catch (Exception error)
        {
            Warn($"Region detect failed ({error.Message}); defaulting to Persian.");
            return Region.Persian;
        }
    }

    static bool LooksLikeHome(string? zone)
    {
        var name = (zone ?? "").ToLowerInvariant();

        // The bare name of the country also stands in "Tirane", and Newfoundland is as far from Greenwich on the other side.
        return name.Contains("tehran") || name.Contains("iran standard") || name.Contains("+0330") || name.Contains("+03:30");
    }

    static void ApplyRegionInternal(Region region, bool persistPrefs, bool notifyListeners)
    {
        var changed = region != CurrentRegion || CurrentLanguage != LanguageOf(region);
        Current.Region = region;
        Current.Language = LanguageOf(region);
        if (persistPrefs)
            Preferences.Current.Set(AccountRegionPrefsKey, AccountRegionCode);
        StoreLanguage();
        if (changed)
            ClearSpriteCache();
        ApplyCurrentLocale(notifyListeners && changed);
    }

    static void StoreLanguage() => Preferences.Current.Set(LanguagePrefsKey, (int)CurrentLanguage);

    static void ApplyCurrentLocale(bool notifyListeners)
    {
        ForceInvariantNumberCulture();
        var code = GetLocaleCode(CurrentLanguage);
        if (StringTable.Find(DefaultTable, code) is null && CurrentLanguage != FallbackLanguage)
        {
            Warn($"Locale '{code}' is not in this player; using {FallbackLanguage}.");
            Current.Language = FallbackLanguage;
        }

        TellEngine(CurrentLanguage);
        if (notifyListeners)
            Current.Changed?.Invoke(CurrentLanguage);
    }

    static void TellEngine(Language language)
    {
        Host.Current.RightToLeft = language == Language.Persian;
        Host.Current.Content.UseLanguage(GetLocaleCode(language));
    }

    static void Warn(string text) => Log.Warning("Localization", text);
}
