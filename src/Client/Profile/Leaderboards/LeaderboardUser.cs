namespace Brelta.Client;

/// <summary>One ranked player, as a row of a list or as a step of the podium. A tournament also shows their prizes in it.</summary>
public sealed class LeaderboardUser : UserCard
{
    static readonly Brush paper = new(Color.White, Look.Cream);
    static readonly Color[] metals = [Look.Gold, Color.Parse("#C3CEDF"), Color.Parse("#F0A877")];

    public readonly TextPrefab rankText = new(fontSize: Look.Heading) { Width = 76, Color = Look.SoftInk, Weight = Weight.Bold, Align = TextAlign.Center, MinFontSize = 22 };
    public readonly TextPrefab cupText = new() { Color = Look.Price, Weight = Weight.Bold };
    public readonly PrizeButton RewardButton = new("gift", 72) { Active = false }, LotteryRewardButton = new("clover", 72) { Active = false };

    readonly TextPrefab lottory_selected = new("tournament.lottery_winner", Look.Tiny) { Color = Look.DarkGreen, Weight = Weight.Bold, Active = false };
    readonly TextPrefab caption = new(fontSize: Look.Tiny) { Color = Look.DarkGreen, Weight = Weight.Bold, Align = TextAlign.Center, MinFontSize = 20, Active = false };
    readonly Row score;
    bool isOnPodium;

    public LeaderboardUser()
    {
        Padding = new Edges(10, 16, 28, 16);
        line.Gap = 28;
        score = new Row { Gap = 10, Along = Align.Center, Children = [cupText, new Image("trophy") { Width = 46, Height = 46 }] };
        words.Add(lottory_selected);
        line.Insert(0, rankText);
        line.Add(RewardButton, LotteryRewardButton, score);
    }

    /// <summary>The pictures of the first three ranks.</summary>
    public static IReadOnlyList<string> Medals { get; } = ["gold-medal", "silver-medal", "bronze-medal"];

    /// <summary>Marks the row of whoever is looking.</summary>
    public bool IsOwn
    {
        get;
        set
        {
            Selected = field = value;
            if (!isOnPodium)
                Body = value ? new Brush(Look.Cream, Color.Mix(Look.Gold, Color.White, 0.5f)) : paper;
        }
    }

    /// <summary>A line at the foot of a podium's step, by the key of its text.</summary>
    public string? Caption
    {
        get;
        set
        {
            field = value;
            caption.SetLocalizedText(value);
            caption.Active = value is not null;
        }
    }

    /// <summary>A step of the podium, from 1 to 3: the better the place, the higher it is. Put the three into a row that aligns them at its end.</summary>
    public static LeaderboardUser OnPodium(int place) => OnPodium(place, new Image(Medals[place - 1]));

    /// <param name="mark">Stands on its corner.</param>
    public static LeaderboardUser OnPodium(int place, Node mark)
    {
        var step = new LeaderboardUser { isOnPodium = true };
        ShapeAsStep(step, place);
        step.line.Active = false;
        step.nameText.Align = step.lottory_selected.Align = TextAlign.Center;
        step.nameText.FontSize = 34;
        step.nameText.MinFontSize = Look.Tiny;
        step.words.Grow = 0;
        var face = new Row { Along = Align.Center };
        var earnings = new Row { Along = Align.Center, Gap = 14, Height = 72, Layer = 1 };
        var column = step.Add(new Column { Gap = 10, Children = [face, earnings, step.caption] });
        step.avatarHolder.MoveUnder(face);
        step.words.MoveUnder(column);
        step.words.SiblingIndex = 1;
        foreach (var part in new Node[] { step.score, step.RewardButton, step.LotteryRewardButton })
            part.MoveUnder(earnings);
        mark.Floats = true;
        mark.Place = MarkPlace;
        step.Add(mark);
        return step;
    }

    internal static Place MarkPlace => Place.TopStart(84, 84, 2, -10);

    internal static void ShapeAsStep(Card step, int place)
    {
        step.Grow = 1;
        step.Padding = new Edges(12, 26, 12, 12 + (3 - place) * 22);
        step.Body = new Brush(Color.Mix(metals[place - 1], Color.White, 0.8f), Color.Mix(metals[place - 1], Color.White, 0.25f));
    }

    /// <param name="setScore">Shows <paramref name="score"/> in place of the player's cups.</param>
    public void SetInfo(PlayerInfo info, int rank, int score = -1, bool setScore = false)
    {
        avatarHolder.Alpha = this.score.Alpha = 1;
        rankText.SetText(rank == 0 ? "-" : LocalizationManager.FormatNumber(rank));
        cupText.SetText(LocalizationManager.FormatNumber(setScore ? score : info.cup));
        SetInfo(info);
        avatarHolder.Level = info.level;
    }

    /// <summary>Shows a place that nobody holds. It keeps its size.</summary>
    public void HideInfo()
    {
        cardPlayerInfo = null;
        Pressed = null;
        IsOwn = false;
        avatarHolder.Alpha = 0;
        score.Alpha = 0;
        rankText.SetText("");
        cupText.SetText("");
        nameText.SetText("");
        avatarHolder.ClearInfo();
        SetLottorySelected(false);
        ClearTournamentReward();
    }

    public override void SetOnclickAction() => WirePress(player => OthersProfilePopup.Show(player, showFriendParts: false));

    public void SetLottorySelected(bool selected) => lottory_selected.Active = selected;

    /// <summary>Shows a button that tells the prize of this place, if there are words for one.</summary>
    public void InitializeRewardButton(string? rewardDescription, bool isItemReward = true) => ShowPrize(RewardButton, rewardDescription, isItemReward);

    /// <inheritdoc cref="InitializeRewardButton"/>
    public void InitializeLotteryRewardButton(string? rewardDescription, bool isItemReward = true) => ShowPrize(LotteryRewardButton, rewardDescription, isItemReward);

    /// <summary>Shows the prize's own picture, which comes later than the usual one.</summary>
    public void SetRewardSprite(Picture? rewardSprite) => RewardButton.panel.SetSprite(rewardSprite);

    /// <inheritdoc cref="SetRewardSprite"/>
    public void SetLotteryRewardSprite(Picture? rewardSprite) => LotteryRewardButton.panel.SetSprite(rewardSprite);

    public void ClearTournamentReward()
    {
        InitializeRewardButton(null);
        InitializeLotteryRewardButton(null);
    }

    static void ShowPrize(PrizeButton slot, string? description, bool isItemReward)
    {
        slot.Active = !string.IsNullOrWhiteSpace(description);
        slot.panel.Initialize(description, isItemReward);
        slot.ClosePanel();
    }
}
