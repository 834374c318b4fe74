/*
 * Lays out one row of the level pass and paints its star and its stretch of the way. The
 * constructor settles the claim button, the mark and the paleness from the status, which can't
 * change afterwards, so a level that gets claimed needs a new holder. The tiles start empty: the
 * caller then runs ShowStart or IterateAndInitRewards, and just once, because both add to the grid
 * without clearing it.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>One level of the pass: its number on the way, beside what it brings.</summary>
public sealed class PassLevelHolder : Row
{
    const float MedalSize = 104;

    static readonly RewardItem[] cosmetics =
        [RewardItem.Avatar, RewardItem.Dice, RewardItem.Frame, RewardItem.Logo, RewardItem.Banner, RewardItem.Board, RewardItem.TextSticker, RewardItem.Pawn];

    readonly Grid tiles = new() { Columns = 3, Gap = 8, Grow = 1 };

    public PassLevelHolder(int level, PassLevelStatus status)
    {
        Level = level;
        Status = status;
        Gap = 16;
        Padding = new Edges(0, 10);
        var levelText = new TextPrefab(fontSize: Look.Heading) { Weight = Weight.Bold, Color = Tone.Text, Align = TextAlign.Center, Width = MedalSize };
        levelText.SetText($"{level}");
        getRewardsButton.Active = status == PassLevelStatus.Reached;
        var pointer = RewardPath.Mark(isClaimed: status == PassLevelStatus.Claimed);
        // Button and mark exclude each other: Reached shows the button, the other two a lock or a
        // tick.
        pointer.Active = !getRewardsButton.Active;
        Add(levelText, new RowCard(tiles, getRewardsButton, pointer) { Grow = 1, Pale = status != PassLevelStatus.Reached });
    }

    public int Level { get; }
    public PassLevelStatus Status { get; }
    public Button getRewardsButton { get; } = new("reward.claim", Tone.Green, size: ButtonSize.Small) { Width = 150 };

    Tone Tone => Status switch { PassLevelStatus.Claimed => Tone.Green, PassLevelStatus.Reached => Tone.Gold, _ => Tone.Grey };

    /// <summary>Shows the first level, which brings nothing.</summary>
    public void ShowStart()
    {
        tiles.Columns = 1;
        tiles.Add(new TextPrefab("booster.pass_start", 34) { Weight = Weight.Bold, Color = Look.SoftInk, Height = 80 });
    }

    /// <summary>Shows what the level brings, but not how much money: a chest stands for that.</summary>
    public async Task IterateAndInitRewards(AllData allData, RewardAndCosts reward)
    {
        var hasMoney = reward is { coinCount: > 0 } or { gemCount: > 0 };
        foreach (var line in RewardLines.Of(reward, cosmetics))
        {
            // A cosmetic whose substitute id differs from its own gets no tile; it counts as money
            // and so shows up as the chest.
            if (await Await(ShouldReplaceRestrictedCosmeticWithGems(allData, line.item.Catalog()!.Value, line.content)))
            {
                hasMoney = true;
                continue;
            }
            var face = new RewardPicture();
            // The tile enters the grid before the await, so it keeps its place while picture and
            // name load.
            tiles.Add(new PassItem(face)).rewardTitle.SetText(await face.Show(allData, line.item, line.content, showLoading: line.item != RewardItem.Board));
        }
        // This waits for the loop, which can still set hasMoney; index 0 puts the chest first.
        if (hasMoney)
            tiles.Insert(0, PassItem.Chest(isOpen: Status == PassLevelStatus.Claimed));
        if (PassItem.Of(reward.feature) is { } feature)
            tiles.Add(feature);
    }

    static async Task<bool> ShouldReplaceRestrictedCosmeticWithGems(AllData allData, CosmeticItemKind kind, int id) =>
        LocalizationManager.IsForeign && CosmeticForeignAvailability.AppliesRestrictionKind(kind) && await allData.ResolveForeignSafeCosmeticIdAsync(kind, id, false) != id;

    protected override void Draw(Painter painter)
    {
        var middle = new Vector2(RightToLeft ? Size.X - MedalSize / 2 : MedalSize / 2, Size.Y / 2);
        // Level 1 has nothing before it, so its strip starts at the star's middle: in a row 200
        // high it runs from 100 to 200, in other levels from 0.
        var top = Level == 1 ? middle.Y : 0;
        painter.Fill(new Rect(middle.X - 10, top, 20, Size.Y - top), Status == PassLevelStatus.NotReached ? Look.DeepNight : Tone.Body.Top);
        // The body is painted last, so this star, 5 lower, shows just as a rim beneath it.
        painter.Fill(Shape.Star(middle + new Vector2(0, 5), 8, MedalSize / 2 + 4, MedalSize * 0.43f), Tone.Edge);
        painter.Fill(Shape.Star(middle, 8, MedalSize / 2 + 4, MedalSize * 0.43f), Tone.Body);
    }

    /// <summary>
    /// The star's radius of 104 / 2 + 4 = 56 exceeds the 52 from its middle to the row's side, so
    /// the drawing spills over by 4.
    /// </summary>
    protected override Rect DrawnArea => Area.Grown(6);
}
