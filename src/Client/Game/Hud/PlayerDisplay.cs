namespace Brelta.Client;

/// <summary>A seat's card: what the table sees of it.</summary>
public partial class PlayerDisplay : Card
{
    readonly Avatar avatar = new(null, 120);
    readonly TextPrefab nameText = new(fontSize: Look.Small) { Weight = Weight.Bold, MaxLines = 1, MinFontSize = 20, Align = TextAlign.Center };
    readonly Counter moneyText = new() { Weight = Weight.Bold, Align = TextAlign.Center, Grow = 1 };
    readonly Row purse;
    readonly Image lockPicture = new("lock") { Floats = true, Place = Place.BottomStart(60, 60, 4, 4), Active = false };

    public PlayerDisplay()
    {
        purse = new Row { Gap = 8, Children = [new Image("banknote") { Width = 50, Height = 50 }, moneyText] };
        Add(new Row { Gap = 16, Children = [avatar, new Column { Gap = 6, Grow = 1, Children = [nameText, purse] }] });
        Add(lockPicture);
    }

    public int Money { get; private set; }
    public bool HasTurn { get; private set; }
    public bool HasAlarm { get; private set; }
    public bool IsLocked { get; private set; }
    public bool HasBrokeWarning { get; private set; }
    public bool IsBroke { get; private set; }

    /// <summary>Bills fly to the card or away from it: the amount, negative when it is paid, and whether the bank is on the other side.</summary>
    public event Action<int, bool>? MoneyFx;

    /// <summary>Says whose seat it is.</summary>
    public void UpdateUI(GamePlayerInfo config)
    {
        nameText.SetText(RichText.Escape(config.playerInfo.playerName ?? ""));
        avatar.Ring = Look.Of(config.playerColorType);
        Run(async () => avatar.Face.Picture = (await AllData.GetSingleConfig(CosmeticItemKind.avatars, config.playerInfo.current_avatar))?.face);
    }

    public void UpdateMoney(int amount) => moneyText.Value = Money = amount;

    /// <summary>Two against two, the money stands in the safes of the teams.</summary>
    public void SetPerPlayerMoneyLabelVisible(bool visible) => purse.Active = visible;

    public void ActiveTurn(bool active) => Selected = HasTurn = active;

    public void ActiveAlarm(bool active) => HasAlarm = active;

    /// <summary>Behind bars.</summary>
    public void SetLock(bool active) => lockPicture.Active = IsLocked = active;

    public void SetActiveBrokeWarning(bool active)
    {
        HasBrokeWarning = active;
        moneyText.Color = active ? Look.Red : Look.Ink;
    }

    public void Broke() => Grey = IsBroke = true;

    public void PlaySpendMoneyFx(int amount) => MoneyFx?.Invoke(-amount, true);

    public void PlayReceiveMoneyFx(int amount, bool fromBank) => MoneyFx?.Invoke(amount, fromBank);

    public void GetClown(Crown? crown) => crown?.MoveTo(this);
}
