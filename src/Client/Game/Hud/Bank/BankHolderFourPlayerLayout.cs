namespace Brelta.Client;

/// <summary>The bank of a match in which everybody plays for themselves. The bills belong to the seats' cards.</summary>
public sealed class BankHolderFourPlayerLayout : Node
{
    readonly Bank bank;

    public BankHolderFourPlayerLayout()
    {
        bank = Add(new Bank());
        DoubleRent = bank.Add(new BankDoubleRentStickerPanel());
    }

    public BankDoubleRentStickerPanel DoubleRent { get; }

    public Node StackSpot => bank.StackSpot;

    public Node BankSlot => bank.BankSlot;
}
