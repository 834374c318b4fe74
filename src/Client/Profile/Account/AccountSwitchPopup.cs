using System.Numerics;

namespace Brelta.Client;

/// <summary>Asks by what the player moves to another account. It lives inside their profile; the coordinator does not know it.</summary>
sealed class AccountSwitchPopup : Popup
{
    public AccountSwitchPopup(Button withPhone, Button withEmail)
    {
        Active = false;
        var sheet = new Sheet("account.switch", Look.Blue, "key") { Width = 800, Children = [withPhone, withEmail] };
        closeButton = sheet.AddCloseButton();
        Body = sheet;
    }

    public override void OnOpen()
    {
        Active = true;
        Body!.Scale = Vector2.Zero;
        Body.ScaleTo(1, 0.4, Ease.InOutBack);
    }

    public override void ClosePopup() => Active = false;
}
