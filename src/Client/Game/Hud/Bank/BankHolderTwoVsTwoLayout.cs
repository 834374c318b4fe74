namespace Brelta.Client;

/// <summary>The bank between the safes of two teams, with the bills that fly between them.</summary>
public sealed class BankHolderTwoVsTwoLayout : Node
{
    const float SafeDistance = 142;

    readonly Bank centralBank;

    public BankHolderTwoVsTwoLayout()
    {
        centralBank = Add(new Bank());
        // Bills come out from behind the safes and leave their amounts readable.
        MoneyStackEffect = Add(new MoneyStackEffect { stackPosition = StackAnchor, bankPosition = BankAnchor, stackWidth = 30 });
        TeamLeft = Add(new TeamMoneyFxAnchor(-SafeDistance));
        TeamRight = Add(new TeamMoneyFxAnchor(SafeDistance));
    }

    public Node BankAnchor => centralBank.BankSlot;

    public Node StackAnchor => centralBank.StackSpot;

    public MoneyStackEffect MoneyStackEffect { get; }

    public TeamMoneyFxAnchor TeamLeft { get; }

    public TeamMoneyFxAnchor TeamRight { get; }
}
