/*
 * Shows a clan's rank, name, score, trophies and avatar, either lying in a list or standing on the
 * podium. The constructor fixes the layout; SetInfo then fills the row and HideInfo empties it,
 * and either may follow the other. The avatar comes in later than the rest, and a press loads the
 * clan before its popup opens.
 */
namespace Brelta.Client;

/// <summary>One ranked clan, as a row of a list or as a step of the podium. A press opens the clan.</summary>
public sealed class ClanLeaderboardRow : Card
{
    public readonly TextPrefab rankText = new(fontSize: Look.Heading) { Width = 76, Color = Look.SoftInk, Weight = Weight.Bold, Align = TextAlign.Center, MinFontSize = 22 };
    public readonly TextPrefab nameText = new() { Weight = Weight.Bold, MaxLines = 1 };
    public readonly Counter scoreText = new() { Color = Look.Price, Weight = Weight.Bold };
    public readonly Row clanTrophyRowRoot = new() { Gap = 12 };
    readonly Image face = new() { Width = 120, Height = 120 };
    readonly TrophyHolder leaderboardGoldTrophy = new(TrophyHolder.GoldKey, 44), leaderboardSilverTrophy = new(TrophyHolder.SilverKey, 44), leaderboardBronzeTrophy = new(TrophyHolder.BronzeKey, 44);
    readonly Row score;

    /// <param name="podiumPlace">From 1 to 3 it stands upright, in the metal of that place.</param>
    public ClanLeaderboardRow(int? podiumPlace = null)
    {
        score = new Row { Gap = 10, Along = Align.Center, Children = [scoreText, new Image("trophy") { Width = 46, Height = 46 }] };
        clanTrophyRowRoot.Add(leaderboardGoldTrophy, leaderboardSilverTrophy, leaderboardBronzeTrophy);
        // Without a place the parts lie side by side. On the podium rankText isn't added, so
        // setting it there shows nothing; the step itself stands for the rank.
        if (podiumPlace is not { } place)
        {
            Padding = new Edges(10, 16, 28, 16);
            Add(new Row { Gap = 28, Children = [rankText, face, new Column { Grow = 1, Children = [nameText, clanTrophyRowRoot] }, score] });
            return;
        }
        LeaderboardUser.ShapeAsStep(this, place);
        nameText.Align = TextAlign.Center;
        nameText.FontSize = 34;
        clanTrophyRowRoot.Along = Align.Center;
        Add(new Column { Gap = 10, Children = [new Row { Along = Align.Center, Children = [face] }, nameText, score, clanTrophyRowRoot] });
    }

    public void SetInfo(ClanLeaderboardEntry entry, AllData allData, bool isMyClan, bool showTrophies = true)
    {
        // Ranks count from 1, so 0 or less means no rank and shows a dash.
        rankText.SetText(entry.rank < 1 ? "-" : LocalizationManager.FormatNumber(entry.rank));
        nameText.SetPlayerText(entry.clan_name);
        scoreText.Value = entry.score;
        // HideInfo makes the score transparent, so a row that is filled again has to bring it
        // back.
        score.Alpha = 1;
        Selected = isMyClan;
        clanTrophyRowRoot.Active = showTrophies;
        var trophies = ClanGroupTrophyUtil.ReadTrophyCountsFromLeaderboardEntry(entry);
        leaderboardGoldTrophy.Initialize(trophies.gold);
        leaderboardSilverTrophy.Initialize(trophies.silver);
        leaderboardBronzeTrophy.Initialize(trophies.bronze);
        PressedAsync = () => OnRowClicked(entry, allData);
        // Runs on its own, so the row shows at once and the picture follows. An avatar that isn't
        // a number counts as avatar 1, and if none comes back the present picture stays.
        Run(async () => face.Picture = (await Await(allData.GetGroupAvatar(int.TryParse(entry.clan_avatar, out var number) ? number : 1)))?.face ?? face.Picture);
    }

    /// <summary>Shows a place that nobody holds.</summary>
    public void HideInfo()
    {
        rankText.SetText("");
        nameText.SetText("");
        face.Picture = null;
        // Only the score and its cup fade out here; the Counter keeps its old value, which the
        // next SetInfo replaces.
        score.Alpha = 0;
        Selected = false;
        clanTrophyRowRoot.Active = false;
        Pressed = null;
    }

    async Task OnRowClicked(ClanLeaderboardEntry entry, AllData allData)
    {
        // Without an id no request is made, and without a clan in reply nothing opens.
        if (string.IsNullOrEmpty(entry.group_id) || await Await(allData.GetGroupById(entry.group_id, entry.clan_name)) is not { } clan)
            return;
        // The view depends on the viewer, not on the clan pressed: whoever has no current group
        // gets the non-member view, everyone else the search view.
        await (allData.GetCurrentGroup is null ? GroupProfilePopup.Show<GroupProfilePopup_NonMemberView>(clan) : GroupProfilePopup.Show<GroupProfilePopup_SearchView>(clan));
    }
}
