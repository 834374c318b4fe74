/*
 * Builds a fixed sheet of two explaining steps and a button that opens InviteRewardPopup. The
 * ladder gets -1, which makes it glide to the step of the latest friend.
 */
namespace Brelta.Client;

/// <summary>Says how inviting works, and leads to the ladder.</summary>
public sealed class InviteOthersPopup : Popup
{
    public InviteOthersPopup()
    {
        var sheet = new Sheet("invite.title", Look.Teal, "love-letter")
        {
            Width = 880,
            Children = [Step("envelope-new", "invite.how_1"), Step("gift", "invite.how_2"), new Button("invite.see_prizes", Tone.Green, "ladder") { PressedAsync = OpenLadder }],
        };
        closeButton = sheet.AddCloseButton();
        Body = sheet;
    }

    static RowCard Step(string picture, string key) => new(new Image(picture) { Width = 104, Height = 104 }, new TextPrefab(key) { Wrap = true, Grow = 1 });

    /// <summary>
    /// SetData only starts the loading, so this popup closes without waiting for the ladder to be
    /// filled.
    /// </summary>
    async Task OpenLadder()
    {
        (await ClientCoordinator.Instance!.OpenPopup<InviteRewardPopup>())?.SetData(-1);
        ClosePopup();
    }
}
