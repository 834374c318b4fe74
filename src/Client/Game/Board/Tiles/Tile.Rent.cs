namespace Brelta.Client;

public partial class Tile
{
    /// <summary>The die rolled for a utility, 1 to 6, or 0.</summary>
    public int pendingUtilityDiceRoll;

    /// <summary>The whole group belongs to one team, which raises the rent and allows building.</summary>
    bool isInSameColor;

    public bool IsInCompleteSet => isInSameColor;

    /// <summary>The rent without the group and without buildings.</summary>
    [Spare]
    public int GetBaseRent() => currentConfig.consRent;

    /// <summary>What a visitor owes now.</summary>
    public int GetRent()
    {
        if (IsInLoan)
            return 0;
        return IsUtility ? GetPublicServiceRentForDiceRoll(pendingUtilityDiceRoll) : ApplyBankRentRuleToAmount(currentConfig.rent);
    }

    /// <summary>Late in a match the bank doubles all rents. Every sum that is charged or shown goes through here.</summary>
    public static int ApplyBankRentRuleToAmount(int amount) => amount > 0 && Manager?.bankRentDoubled == true ? amount * 2 : amount;

    public int GetRentForDevelopment(int houseCount, bool hotel) => GetTileType() == TileType.PublicService
        ? ComputePublicServiceRentTotal()
        : currentConfig.RentFor(houseCount, hotel, isInSameColor);

    public int GetRentForDevelopmentDisplay(int houseCount, bool hotel) => ApplyBankRentRuleToAmount(GetRentForDevelopment(houseCount, hotel));

    public int GetSetRentWithBankRule() => ApplyBankRentRuleToAmount(currentConfig.setRent);

    public void UpdateRent()
    {
        currentConfig.rent = GetRentForDevelopment(currentConfig.houseCount, currentConfig.hasHotel);
        tileUI?.UpdateDevelopment(currentConfig.houseCount, currentConfig.hasHotel);
    }

    int ComputePublicServiceRentTotal() => UtilityRentFor(pendingUtilityDiceRoll);

    /// <summary>The rent of a utility for this die. Nobody owes anything before it is rolled, nor to the bank.</summary>
    int UtilityRentFor(int die) => owner is null || boardManager is null
        ? 0
        : TileFigures.UtilityRent(die, boardManager.IsPublicServiceSetFullyOwned(owner));

    /// <summary>What a visitor would owe for this die.</summary>
    public int GetPublicServiceRentForDiceRoll(int diceRoll) => IsUtility ? ApplyBankRentRuleToAmount(UtilityRentFor(diceRoll)) : 0;

    public string GetPublicServiceRentMultiplierLabel(bool fullUtilitySetOwned) => LocalizationManager.GetFormatted(
        "game.times_the_dice_roll", ApplyBankRentRuleToAmount(TileFigures.UtilityMultiplier(fullUtilitySetOwned)));

    public void SetPendingUtilityDiceRoll(int dieValue)
    {
        pendingUtilityDiceRoll = Math.Clamp(dieValue, 1, 6);
        UpdateRent();
    }

    public void ClearPendingUtilityDiceRoll()
    {
        pendingUtilityDiceRoll = 0;
        UpdateRent();
    }

    /// <summary>Called by the board, which decides whether a group is complete and tells each of its tiles.</summary>
    public void ActiveBooster(bool active)
    {
        var changed = isInSameColor != active;
        isInSameColor = active;
        UpdateRent();
        tileUI?.SetShineActive(active);
        if (changed)
            boardManager?.RefreshRentPanel();
    }

    public void NotifyColorSetBoosterChanged() => boardManager?.CheckBoosterForTile(this);

    /// <summary>Starts the pulse of the mark again, which its other changes stop.</summary>
    public void RestoreBoosterPulseIfActive()
    {
        if (isInSameColor)
            tileUI?.SetShineActive(true);
    }
}
