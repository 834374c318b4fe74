namespace Brelta.Client;

/// <summary>A seat's card: what the table sees of it.</summary>
public partial class PlayerDisplay : Node
{
    public int Money { get; private set; }
    public bool HasTurn { get; private set; }
    public bool HasAlarm { get; private set; }
    public bool IsLocked { get; private set; }
    public bool HasBrokeWarning { get; private set; }
    public bool IsBroke { get; private set; }

    /// <summary>Bills fly to the card or away from it: the amount, negative when it is paid, and whether the bank is on the other side.</summary>
    public event Action<int, bool>? MoneyFx;

    public void UpdateMoney(int amount) => Money = amount;

    public void ActiveTurn(bool active) => HasTurn = active;

    public void ActiveAlarm(bool active) => HasAlarm = active;

    /// <summary>Behind bars.</summary>
    public void SetLock(bool active) => IsLocked = active;

    public void SetActiveBrokeWarning(bool active) => HasBrokeWarning = active;

    public void Broke() => IsBroke = true;

    public void PlaySpendMoneyFx(int amount) => MoneyFx?.Invoke(-amount, true);

    public void PlayReceiveMoneyFx(int amount, bool fromBank) => MoneyFx?.Invoke(amount, fromBank);
}
