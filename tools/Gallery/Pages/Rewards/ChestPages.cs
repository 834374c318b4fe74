/*
 * Shows a reward chest at chosen points of its opening, and a sheet of reward cards. The chest
 * pages differ only in the reward and the number of taps they give to Tapped. RewardCards needs no
 * chest and lays its cards out itself.
 */
namespace Brelta.Gallery;

static class ChestPages
{
    /// <summary>
    /// Holds five kinds of reward. ChestSummary taps six times, one more than that, so a kind added
    /// here may call for another tap there.
    /// </summary>
    static RewardAndCosts Rich => new() { coinCount = 500, gemCount = 20, avatarId = 7, rewheelCount = 1, realTimeGifts = { [0] = 3 } };

    [Page]
    static void Chest(Device game) => Tapped(game, Rich, taps: 0);

    [Page]
    static void ChestCard(Device game) => Tapped(game, Rich, taps: 1);

    [Page]
    static void ChestSpecial(Device game) => Tapped(game, new() { avatarId = 7 }, taps: 1);

    [Page]
    static void ChestSummary(Device game) => Tapped(game, Rich, taps: 6);

    [Page]
    static void RewardCards(Device game)
    {
        var data = game.AtHome().Get<AllData>();
        var cards = new Flow { Gap = 28, Padding = new Edges(40, 120), Along = Align.Center };
        game.Root.Add(new Node { Layer = 1000, Children = [new Background(Background.Home), cards] });
        // Counted kinds get 250, apart from RealTimeGift, which gets 3 like the uncounted ones.
        foreach (var kind in Enum.GetValues<RewardItem>())
            cards.Add(new RewardUI()).Initialize(data, kind, kind.IsCounted() && kind != RewardItem.RealTimeGift ? 250 : 3, count: 2);
        cards.Add(new RewardUI()).Initialize(data, RewardItem.Coin, 1, showAsBox: true);
        cards.Add(new RewardUI()).Initialize(data, RewardItem.Coin, 1, showAsBox: true, isSpecialBox: true);
        foreach (var card in cards.FindAll<RewardUI>().ToArray())
            card.ShowTitle();
    }

    /// <summary>
    /// Two seconds play before each press, so the chest is ready for it. With zero taps the loop is
    /// skipped and the chest stays unopened.
    /// </summary>
    static void Tapped(Device game, RewardAndCosts reward, int taps)
    {
        game.AtHome().Wait(() => RewardPopup.Show(reward, "other", before: null));
        for (var tap = 0; tap < taps; tap++)
        {
            game.Play(2);
            game.Press(game.Find<RewardPopup>()!.openChestButton);
        }
        game.Play(1.5);
    }
}
