namespace Brelta.Client;

/// <summary>What stands around the board for the whole match: seats, money, buttons. It is part of the match scene and never closes.</summary>
public partial class MenuPanel : GameUIPopup
{
    public override bool KeepCachedWhenClosed => true;

    public override void Close() { }
}
