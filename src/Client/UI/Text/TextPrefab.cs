namespace Brelta.Client;

/// <summary>
/// The label of every screen: <c>new TextPrefab("home.retry")</c> shows the text of a key and follows the language;
/// <see cref="SetText(string?)"/> shows a text as it is. Either way its digits are those of the language.
/// What other people wrote goes through <see cref="SetPlayerText"/>.
/// </summary>
public class TextPrefab : Label
{
    string? activeKey;
    string? activeTable;
    string logicalText = "";

    public TextPrefab(string? key = null, float fontSize = Look.Body) : base("", fontSize)
    {
        Color = Look.Ink;
        // Small letters are better than a cut text, as long as they can be read.
        MinFontSize = MathF.Max(Look.Tiny, fontSize * 0.4f);
        if (key is not null)
            SetLocalizedText(key);
    }

    [Spare]
    public bool HasLocalizationKey => activeKey is not null;

    protected override void OnEnabled()
    {
        LocalizationManager.LanguageChanged += OnLanguageChanged;
        Refresh();
    }

    protected override void OnDisabled() => LocalizationManager.LanguageChanged -= OnLanguageChanged;

    void OnLanguageChanged(Language language) => Refresh();

    /// <summary>Shows a text as it is, fully visible even after a fade.</summary>
    public void SetText(string? text) => ApplyForced(text, isVerbatim: false);

    /// <summary>Shows a name or a message exactly as somebody wrote it: never as markup, with its own digits.</summary>
    public void SetPlayerText(string? text) => ApplyForced(text, isVerbatim: true);

    void ApplyForced(string? text, bool isVerbatim)
    {
        activeKey = null;
        IsVerbatim = isVerbatim;
        logicalText = text ?? "";
        Alpha = 1;
        Refresh();
    }

    /// <summary>Shows the text of a key, now and after each change of language.</summary>
    public void SetLocalizedText(string? newKey, string? newTable = null)
    {
        activeKey = string.IsNullOrEmpty(newKey) ? LocalizationManager.EmptyKey : newKey;
        activeTable = newTable;
        IsVerbatim = false;
        Refresh();
    }

    [Spare]
    public void SetText(string? newKey, string? newTable) => SetLocalizedText(newKey, newTable);

    public void ClearLocalizedText() => SetLocalizedText(null);

    void Refresh()
    {
        if (activeKey is not null)
            logicalText = LocalizationManager.Get(activeKey, activeTable);
        if (IsVerbatim)
            Text = RichText.AsTyped(logicalText);
        else
            LocalizationManager.ApplyTo(this, logicalText);
    }

    /// <summary>The text last given, before its digits became those of the language.</summary>
    public string GetText() => logicalText;

    public void SetColor(Color color) => Color = color;

    /// <summary>Takes colours as the server and the rarity table write them: "#FFD700".</summary>
    public void SetColor(string colorHex)
    {
        if (Color.TryParse(colorHex, out var color))
            SetColor(color);
    }

    [Spare]
    public void SetAlignment(TextAlign option) => Align = option;

    [Spare]
    public void SetAlpha(float alpha) => Alpha = alpha;

    /// <summary>Fades in and, if wanted, out again <paramref name="remainDuration"/> seconds after the call.</summary>
    [Spare]
    public void DOFade(float startValue, float endValue, float fadeDuration, bool FadeBack, float fadeBackDuration = 0, float remainDuration = 0)
    {
        Host.Tweens.Kill(this);
        this.FadeTo(endValue, fadeDuration);
        if (FadeBack)
            this.FadeTo(startValue, fadeBackDuration).After(remainDuration);
    }

    public void DoShake(float shakeDuration) => this.Shake(new(8, 8), shakeDuration);
}
