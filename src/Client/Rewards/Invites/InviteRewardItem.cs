/*
 * Builds a ladder row in two stages: the constructor fixes look, mark and press from the status,
 * and Show then fills in picture and caption from the reward. Until Show has run, the caption has
 * no text. The status can't change afterwards, so InviteRewardPopup makes new rows when a step
 * moves on.
 */
namespace Brelta.Client;

/// <summary>One step of the invite ladder. A step that is ready pulses, and is claimed by a press.</summary>
public sealed class InviteRewardItem : RowCard
{
    /// <summary>
    /// InviteSeprator also reckons with this size to line its ladder up with the medal.
    /// </summary>
    public const float PictureSize = 132;

    static readonly RewardItem[] pictured = [RewardItem.Avatar, RewardItem.Logo, RewardItem.Banner, RewardItem.Frame, RewardItem.Dice, RewardItem.Pawn, RewardItem.Coin, RewardItem.Gem];

    readonly RewardPicture rewardImage = new(PictureSize * 0.72f);
    readonly TextPrefab rewardValueText = new(fontSize: 40) { Weight = Weight.Bold };

    /// <param name="invites">How many friends it takes.</param>
    public InviteRewardItem(InviteRewardItemStatus status, int invites, Func<Task> claim)
    {
        Status = status;
        // A number that the table of ordinals lacks is written with the general pattern instead.
        var ordinal = ServiceLocator.Get<StaticData>().persianNumericOrder.GetValueOrDefault(invites) ?? LocalizationManager.GetFormatted("invite.th", invites);
        var rewardText = new TextPrefab(fontSize: Look.Small) { Color = Look.SoftInk };
        rewardText.SetText(LocalizationManager.GetFormatted(status == InviteRewardItemStatus.Disable ? "invite.reward_invites" : "invite.reward_invite", ordinal));
        var itemImage = new Medal(status) { Width = PictureSize, Height = PictureSize, Children = [rewardImage] };
        Line.Add(itemImage, new Column { Grow = 1, Children = [rewardValueText, rewardText] });
        Pale = status != InviteRewardItemStatus.Ready;

        // Rows that aren't ready leave here with just a mark, before PressedAsync is set, so
        // pressing them claims nothing.
        if (status != InviteRewardItemStatus.Ready)
        {
            Line.Add(RewardPath.Mark(isClaimed: status == InviteRewardItemStatus.Recieved));
            return;
        }
        // The whole row is the button; this one only says so.
        Line.Add(new Button("reward.claim", Tone.Green, size: ButtonSize.Small) { Width = 170, Blocks = false });
        PressedAsync = claim;
        itemImage.ScaleTo(1.1f, 0.5, Ease.InOutSine).Repeat(how: Loop.Yoyo);
    }

    public InviteRewardItemStatus Status { get; }
    public string Caption => rewardValueText.GetText();

    /// <summary>One thing is shown as what it is, several as a gift box.</summary>
    public async Task Show(AllData allData, RewardAndCosts reward)
    {
        // Empty lines are dropped before counting: 50 coins and 0 gems show as coins, 50 coins and
        // 2 gems as a gift box. With no line left, neither case applies and the row keeps its
        // blank caption.
        switch (RewardLines.Of(reward, pictured).FindAll(line => line.content > 0))
        {
            case [var only]:
                var name = await rewardImage.Show(allData, only.item, only.content);
                // Used for counted items alone, where whatever isn't coins is worded as gems.
                // Other items take the name that the picture returns.
                var amount = only.item == RewardItem.Coin ? "common.coins" : "common.gems";
                rewardValueText.SetText(only.item.IsCounted() ? LocalizationManager.GetFormatted(amount, only.content) : name);
                break;
            case [_, ..]:
                rewardImage.Show("gift");
                rewardValueText.SetLocalizedText("invite.reward_chest");
                break;
        }
    }

    sealed class Medal(InviteRewardItemStatus status) : Stack
    {
        protected override void Draw(Painter painter)
        {
            var tone = status switch { InviteRewardItemStatus.Ready => Tone.Gold, InviteRewardItemStatus.Recieved => Tone.Green, _ => Tone.Grey };
            // The cream circle is 8 smaller in radius, so the tone stays visible as a ring: at 132
            // wide, 66 outside and 58 inside.
            painter.Circle(Size / 2, Size.X / 2, tone.Body);
            painter.Circle(Size / 2, Size.X / 2 - 8, Look.Cream);
        }
    }
}
