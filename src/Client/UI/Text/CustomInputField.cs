namespace Brelta.Client;

/// <summary>
/// Where players write names and descriptions: <c>new FieldFrame(new CustomInputField { textScaleFixer = counter })</c>.
/// Its digits are those of the language, its swear words are masked, and it stops at the counter's limit.
/// </summary>
public sealed class CustomInputField : SubmitField
{
    string _lastPlaceholder = "";
    bool holdsMask;

    public CustomInputField()
    {
        Validate = ValidateChar;
        Changed += OnInputValueChanged;
    }

    /// <summary>Counts the characters and knows how many there may be; null for a field without a limit.</summary>
    public TestScaleFixer? textScaleFixer { get; init; }

    protected override void OnEnabled()
    {
        LocalizationManager.LanguageChanged += OnLanguageChanged;
        RefreshDigitsForLanguage();
    }

    protected override void OnDisabled()
    {
        LocalizationManager.LanguageChanged -= OnLanguageChanged;
        base.OnDisabled();
    }

    protected override void OnFocused(bool hasFocus)
    {
        // Whoever waits for the end of the writing gets what others may see.
        if (!hasFocus)
            SetValue(Text);
        base.OnFocused(hasFocus);
    }

    void OnLanguageChanged(Language language) => RefreshDigitsForLanguage();

    void RefreshDigitsForLanguage()
    {
        Write(LocalizationManager.NormalizeForDisplay(Text));
        Placeholder.Text = LocalizationManager.NormalizeForDisplay(_lastPlaceholder);
        UpdateScaleFixer();
    }

    public void SetValue(string? text) => Text = LocalizationManager.NormalizeForDisplay(Masked(text ?? "", Limit));

    /// <summary>The text with the digits that everybody's programs read.</summary>
    public string GetText() => LocalizationManager.ReadTyped(Text);

    /// <summary>Whether others would read a mask in it, also where the word still looks whole. Stars that the player wrote are none.</summary>
    public bool IsMasked => holdsMask || TextFilter.Finds(GetText());

    public void SetPlaceholder(string? text)
    {
        _lastPlaceholder = text ?? "";
        RefreshDigitsForLanguage();
    }

    [Spare]
    public void OnValueChange(Action<string> callback) => Changed += _ => callback(Text);

    public void UpdateScaleFixer() => textScaleFixer?.UpdateText(Text);

    char ValidateChar(string text, int index, char added)
    {
        // A character beyond the usual ones comes as two, which belong together.
        var candidate = text.Insert(index, char.IsHighSurrogate(added) ? "  " : " ");
        if (!(textScaleFixer?.CanUpdateText(candidate) ?? true))
            return '\0';
        return LocalizationManager.NormalizeForDisplay($"{added}") is [var shown] ? shown : added;
    }

    void OnInputValueChanged(string newText)
    {
        if (HasFocus)
            MaskFinishedWords();
        Write(LocalizationManager.NormalizeForDisplay(Text));
        holdsMask &= Text.Contains("**", StringComparison.Ordinal);
        UpdateScaleFixer();
    }

    /// <summary>All but the word in which the caret stands: many a good word begins like a bad one.</summary>
    void MaskFinishedWords()
    {
        var caret = Selection.End;
        var from = caret;
        var to = caret;
        while (from > 0 && IsInWord(Text[from - 1]))
            from--;
        while (to < Text.Length && IsInWord(Text[to]))
            to++;
        var before = Masked(Text[..from], Limit - (Text.Length - from));
        var after = Masked(Text[to..], Limit - before.Length - (to - from));
        Write(before + Text[from..to] + after, caret: before.Length + caret - from);
    }

    int Limit => textScaleFixer?.Limit ?? int.MaxValue;

    /// <summary>A mask can be longer than its word. It loses stars rather than push the text over the limit.</summary>
    string Masked(string text, int room)
    {
        holdsMask |= TextFilter.Finds(text);
        var masked = TextFilter.Clean(text);
        while (masked.Length > Math.Max(room, text.Length) && masked.LastIndexOf("**", StringComparison.Ordinal) is >= 0 and var stars)
            masked = masked.Remove(stars, 1);
        return masked;
    }

    static bool IsInWord(char letter) => char.IsLetterOrDigit(letter) || letter is '_' or TextFilter.HalfSpace;
}
