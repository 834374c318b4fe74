namespace Brelta.Client;

/// <summary>Who another player is.</summary>
public class OthersProfilePopup : Popup
{
    readonly Sheet sheet = new(null, Look.Teal) { Width = 800, Across = Align.Center };

    // AWAITS profile: the real screen, with the friend buttons, which showFriendParts shows or hides.
    public OthersProfilePopup()
    {
        closeButton = sheet.AddCloseButton();
        Body = sheet;
    }

    public static async Task Show(PlayerInfo player, bool showFriendParts = true)
    {
        if (ClientCoordinator.Instance is { } coordinator)
            (await coordinator.OpenPopup<OthersProfilePopup>())?.SetData(player);
    }

    public void SetData(PlayerInfo player)
    {
        sheet.Title.SetPlayerText(player.playerName);
        sheet.Add(new AvatarHolder(260) { Level = player.level }).SetInfo(player);
    }
}
