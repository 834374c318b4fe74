/*
 * Holds the rules text in its language variants and picks the one to show.
 */
namespace Brelta.Client;

/// <summary>The rules text as the server keeps it.</summary>
public sealed class GameRules
{
    public string? rules;
    public string? rules_fa;

    [Alias("rulesEn")]
    public string? rules_en;

    [Alias("ruleEn")]
    public string? rule_en;

    /// <summary>
    /// A blank rules_fa gives way to rules, a blank rules_en to rule_en.
    /// </summary>
    public string LocalizedRules => LocalizationManager.Pick(
        string.IsNullOrWhiteSpace(rules_fa) ? rules : rules_fa,
        string.IsNullOrWhiteSpace(rules_en) ? rule_en : rules_en,
        rules);
}
