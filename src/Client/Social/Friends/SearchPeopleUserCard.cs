/*
 * Adds a level line and an icon for adding people to the user card; the level stays empty until
 * SetInfo has filled the card.
 */
namespace Brelta.Client;

/// <summary>Somebody who might become a friend.</summary>
public sealed class SearchPeopleUserCard : UserCard
{
    readonly TextPrefab levelText = new(fontSize: Look.Small) { Color = Look.SoftInk };

    public SearchPeopleUserCard()
    {
        Padding = new Edges(30, 14);
        words.Add(levelText);
        line.Add(new Image("icon-account-plus") { Width = 60, Height = 60, Tint = Look.Blue });
    }

    public override void SetInfo(PlayerInfo player, bool isGuest = false)
    {
        base.SetInfo(player);
        levelText.SetText(LocalizationManager.GetFormatted("friend.level", player.level));
    }
}
