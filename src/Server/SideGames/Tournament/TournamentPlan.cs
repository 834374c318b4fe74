using System.Globalization;

namespace Brelta.Server;

public sealed class TournamentPlan : EventPlan
{
    public int listed, lotteryWinners, rivals, bestRivalScore;

    /// <summary>From the first rank down.</summary>
    public Goods[] prizes = [];
    public Goods lotteryPrize = new();

    public required InBothLanguages<Words> words;

    /// <summary>How prizes are told. They are put into words from the figures, so that the two can't differ.</summary>
    public sealed record Words(string prize, string[] places, string lottery, string placed, string drawn)
    {
        public string Prize(Goods goods) => Filled(prize, goods.coinCount, goods.gemCount);

        public string Places(Goods[] prizes) => string.Join('\n', places.Zip(prizes, (place, goods) => $"{place}: {Prize(goods)}"));

        public string Lottery(int winners, Goods goods) => Filled(lottery, winners, Prize(goods));

        /// <summary>Below the places with a prize of their own, it is the lottery's.</summary>
        public string Congratulation(string? title, int rank, Goods goods) =>
            Filled(rank <= places.Length ? placed : drawn, title, places.ElementAtOrDefault(rank - 1), Prize(goods));

        static string Filled(string text, params object?[] values) => string.Format(CultureInfo.InvariantCulture, text, values);
    }
}
