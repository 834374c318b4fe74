namespace Brelta.Client;

// What has happened to the seat. The states don't depend on each other; what shows them is made when it is first needed.
public sealed partial class PlayerDisplay
{
    AlarmEffect? alarmEffect;
    JailLock? lockInstance;
    BrokeOverlay? brokeInstance;
    Image? brokeWarningInstance;
    DisconnectFade? disconnectFadeInstance;

    /// <summary>Says whether the seat is on its way to jail.</summary>
    public void ActiveAlarm(bool isActive)
    {
        if (isActive)
            (alarmEffect ??= Add(new AlarmEffect { Radius = Radius })).PlayEffect();
        else
            alarmEffect?.StopEffect();
    }

    public bool IsLocked { get; private set; }

    public void SetLock(bool isActive)
    {
        if (IsLocked == isActive)
            return;
        IsLocked = isActive;
        lockInstance ??= picture.Add(new JailLock());
        if (isActive)
            lockInstance.Close();
        else
            lockInstance.Open();
    }

    public void Broke()
    {
        brokeInstance ??= Add(new BrokeOverlay());
        brokeInstance.Appear();
        SetActiveBrokeWarning(false);
    }

    public void ClearBrokeOverlay() => brokeInstance?.Active = false;

    public bool HasBrokeWarning => brokeWarningInstance is { Active: true };

    /// <summary>The seat is running out of money.</summary>
    public void SetActiveBrokeWarning(bool active)
    {
        if (HasBrokeWarning == active)
            return;
        brokeWarningInstance ??= perPlayerMoneyRoot.Add(new Image("warning") { Floats = true, Place = Place.TopStart(46, 46, -4, -16) });
        brokeWarningInstance.Active = active;
        moneyText.Color = active ? Look.DarkRed : Look.Ink;
        if (active)
            brokeWarningInstance.PunchScale(0.5f, 0.4, vibrato: 6);
    }

    public void SetDisconnected(bool isDisconnected)
    {
        if (isDisconnected)
            (disconnectFadeInstance ??= Add(new DisconnectFade())).Appear();
        else
            disconnectFadeInstance?.Vanish();
    }

    /// <summary>The microphone stays in sight once the seat has talked, or could have.</summary>
    public PlayerMuteHandler muteHandler => field ??= nameRow.Add(new PlayerMuteHandler());

    public void SetTalking(bool isTalking) => muteHandler.Mic.ActiveMic(isTalking);
}
