namespace Brelta.Client;

/// <summary>What gets a player banned.</summary>
public sealed class BanRulePopup() : RulesPopup("settings.ban_rules", "balance-scale");
