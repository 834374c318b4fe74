namespace Brelta.Rules;

/// <summary>What can be paid for during a match, by the names that the server knows.</summary>
public static class PlayerSpendOperation
{
    public const string ChanceRedrawGem = "chance_redraw_gem";
    public const string ChanceRedrawTicket = "chance_redraw_ticket";
    public const string InMatchRerollGem = "in_match_reroll_gem";
    public const string InMatchRerollTicket = "in_match_reroll_ticket";
    public const string SendThrowingItemCoin = "send_throwing_item_coin";
    public const string PrisonEscapeCard = "prison_escape_card";

    public static bool IsInMatchRerollOperation(string? operation) =>
        InMatchRerollGem.Equals(operation, StringComparison.OrdinalIgnoreCase) || InMatchRerollTicket.Equals(operation, StringComparison.OrdinalIgnoreCase);
}
