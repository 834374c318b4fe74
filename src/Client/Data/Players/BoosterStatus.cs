namespace Brelta.Client;

/// <summary>The booster that a player has switched on. Times are seconds.</summary>
public sealed class BoosterStatus
{
    public bool active;
    public int boosterType;
    public long activatedAt;
    public int duration;
    public int remainingTime;
}

public class BoosterStatusResponse : RpcResponseBase
{
    public BoosterStatus? boosterStatus;
}

[Spare]
public sealed class ActivateBoosterResponse : BoosterStatusResponse
{
    public int boosterType;
}
