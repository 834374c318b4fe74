/*
 * Lays out one clan's row from its record as it stands when the card is made: name, open or
 * private, and members against the limit, such as 23/50. Only the picture arrives later. The card
 * does not follow later changes of the record, so a newer record needs a new card.
 */
namespace Brelta.Client;

/// <summary>One clan in a list.</summary>
public sealed class GroupInfoCard : Card
{
    public GroupInfoCard(ClanGroup clan)
    {
        Clan = clan;
        Padding = new Edges(30, 20);
        var groupFace = new Image { Width = 128, Height = 128 };
        var groupName = new TextPrefab { Weight = Weight.Bold, MaxLines = 1, MinFontSize = Look.Small };
        var groupMemberCount = new TextPrefab { Weight = Weight.Bold, Color = clan.IsFull() ? Look.DarkRed : Look.Ink };
        var door = new TextPrefab(clan.Open ? "clan.public" : "clan.private", Look.Small) { Color = clan.Open ? Look.DarkGreen : Look.SoftInk };
        groupName.SetPlayerText(clan.Name);
        groupMemberCount.SetText($"{LocalizationManager.FormatNumber(clan.EdgeCount)}/{LocalizationManager.FormatNumber(clan.MaxCount)}");
        var words = new Column { Grow = 1, Children = [groupName, new Row { Gap = 10, Children = [new Image(clan.Open ? "globe" : "lock") { Width = 36, Height = 36 }, door] }] };
        Add(new Row { Gap = 24, Children = [groupFace, words, groupMemberCount, new Image("icon-account-group") { Width = 56, Height = 56, Tint = Look.Blue }] });
        // A constructor can't await, so the picture is fetched on the side and the row stands
        // without it until then.
        Run(async () => groupFace.Picture = (await clan.Avatar()).face);
    }

    public ClanGroup Clan { get; }
}
