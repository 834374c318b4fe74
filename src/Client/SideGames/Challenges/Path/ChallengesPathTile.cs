using System.Numerics;

namespace Brelta.Client;

/// <summary>One stone of the path. Only one with a reward shows its number, and can be pressed.</summary>
public sealed class ChallengesPathTile(int tileIndex) : Node
{
    public const float Side = 98;

    static readonly string[] rewardLevelSprites = ["star", "coin", "gem", "admission-tickets", "gift"];

    /// <summary>A colour that none of the five pictures has.</summary>
    static readonly Tone rewardTone = new(new Brush(Color.Parse("#A878EC"), Color.Parse("#7F4AD0")), Color.Parse("#57309A"), Color.White);

    /// <summary>The number hangs on an upper corner like a house number: under the reward, it would read as its amount.</summary>
    static readonly Tone numberTone = new(rewardTone.Edge, rewardTone.Edge, Color.White);

    public int TileIndex => tileIndex;

    public bool IsRewardTile => Pressed is not null;

    /// <summary>How precious the tile looks: 0 for nothing, then coins, gems, tickets, and 4 for a cosmetic or a box.</summary>
    public static int GetRewardLevel(RewardAndCosts? reward, bool showAsBox) => showAsBox ? 4 : MilestoneRewards.GetPreviewRewardForSafepoint(reward)?.item switch
    {
        null => 0,
        RewardItem.Coin => 1,
        RewardItem.Gem => 2,
        RewardItem.RerollTicket or RewardItem.RedrawTicket or RewardItem.RewheelTicket or RewardItem.EscapeCard => 3,
        _ => 4,
    };

    public static Picture GetLevelSprite(int level) => Host.Content.Picture(rewardLevelSprites[Math.Clamp(level, 0, rewardLevelSprites.Length - 1)]);

    public void SetRewardPreview(int level, Action select)
    {
        DestroyChildren();
        var numberText = new TextPrefab(fontSize: 20);
        numberText.SetText(LocalizationManager.FormatNumber(TileIndex + 1));
        Add(new Image { Picture = GetLevelSprite(level), Place = Place.Center(84, 84, y: -6) }, new Chip(numberTone, numberText) { Place = Place.TopStart(54, 32, -18, -20) });
        Pressed = select;
        Redraw();
    }

    protected override Rect DrawnArea => Area.Grown(14);

    protected override void Draw(Painter painter)
    {
        var (tone, stone) = IsRewardTile ? (rewardTone, Area.Grown(5)) : (Tone.White, Area.Grown(-3).MovedBy(new Vector2(0, -4)));
        painter.Fill(stone.MovedBy(new Vector2(0, Look.Edge)), tone.Edge, 28);
        painter.Fill(stone, tone.Body, 28);
        if (!IsRewardTile)
            painter.Circle(stone.Center, 11, tone.Edge.Fade(0.55f));
    }
}
