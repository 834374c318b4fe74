using System.Numerics;

namespace Brelta.Client;

public sealed partial class LogManager
{
    /// <summary>One line on the board: it swells into view, stays for a while, sinks and fades.</summary>
    public sealed class Log : Row
    {
        const float Widest = 632;

        /// <summary>The height of the picture and its padding.</summary>
        const float OneLine = 72;

        const float PictureSize = 52, Step = 30;

        const double SwellSeconds = 0.3;

        /// <summary>Grows to the full and shrinks back to nothing.</summary>
        static readonly Ease swell = new(progress => MathF.Sin(progress * MathF.PI));

        static readonly Color good = Color.White.Fade(0.92f);

        readonly bool isAlarm;

        public double seeTime = 4.5;
        public double exitDuration = 1.2;
        public float moveDownAmount = 80;

        [Spare]
        public int id { get; init; }

        public string? dedupeKey { get; init; }
        public int offerTileId { get; init; } = NoTile;

        public Log(string text, logType type)
        {
            isAlarm = type is logType.Broke or logType.TeamBroke;
            // On the board, which never mirrors, the line still reads in the direction of its language.
            Direction = LocalizationManager.IsRightToLeft ? Direction.RightToLeft : Direction.LeftToRight;
            Gap = 12;
            Padding = new Edges(20, 10, 28, 10);
            var letters = new TextPrefab(fontSize: 28) { Color = isAlarm ? Color.White : Look.SoftInk, Wrap = true, MaxLines = 2, MinFontSize = Look.Tiny, LineHeight = 1.3f };
            letters.SetText(text);
            Add(new Image(PictureOf(type)) { Width = PictureSize, Height = PictureSize }, letters);
            // Long names must not cost the end of the sentence.
            if (IsCutAt(Widest))
                letters.MaxLines = 3;
            var size = Measure(new Vector2(Widest, 200));
            // As narrow as the same lines allow, so that no word is left alone in the second. A text that is cut keeps its lines down to nothing.
            while (size.Y > OneLine && !IsCutAt(size.X - Step) && Measure(new Vector2(size.X - Step, 200)) is var narrower && narrower.Y == size.Y && narrower.X < size.X)
                size = narrower;
            Place = Place.Center(size.X, Math.Max(84, size.Y));

            bool IsCutAt(float width) => letters.IsCutIn(new Vector2(width - Padding.Start - Padding.End - PictureSize - Gap, 200));
        }

        public void ShowTemporaryLog() => this.ScaleTo(1.08f, SwellSeconds, swell).Then(() =>
        {
            this.MoveBy(new Vector2(0, moveDownAmount), exitDuration, Ease.InQuad).After(seeTime);
            this.FadeTo(0, exitDuration).After(seeTime).Then(Destroy);
        });

        static string PictureOf(logType type) => type switch
        {
            logType.Trade => "handshake",
            logType.Purchase => "house-with-garden",
            logType.Rent => "key",
            logType.Tax => "receipt",
            logType.JailBreak => "unlock",
            logType.OfferSell or logType.OfferBuy => "label",
            logType.GetMoneyByChance or logType.LooseMoneyByChance or logType.MoveByChance or logType.Chance => "cards",
            logType.GoReward => "finish-flag",
            logType.Auction => "hammer",
            logType.BuildBuilding => "crane",
            logType.SellBuilding => "money-bag",
            logType.Broke or logType.TeamBroke => "money-with-wings",
            logType.PutTileInLoan or logType.PayTileLoan => "bank",
            _ => "scroll",
        };

        protected override void Draw(Painter painter)
        {
            painter.Shadow(Area.MovedBy(new(0, 6)), 42, 20, Look.Shadow.Fade(0.7f));
            painter.Fill(Area, isAlarm ? Look.DarkRed : good, 42);
        }

        protected override Rect DrawnArea => Area.Grown(28);
    }
}
