namespace Brelta.Client;

/// <summary>What gets a player banned.</summary>
public sealed class BanRulePopup : RulesPopup
{
    public BanRulePopup() : base("report.penalties", "balance-scale") => content.SetLocalizedText("report.rules_info");
}
