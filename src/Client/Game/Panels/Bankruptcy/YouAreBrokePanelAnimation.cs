/*
 * Plays the intro of the panel for a player who is out. The constructor builds the nodes and puts
 * them at their starting places; Play has Begin reset them, chain the motions into one sequence
 * and start it, and then awaits that sequence. The sequence is kept in a field so that the next
 * reset can stop it, which lets the same node be played again.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>
/// The wallet comes up with one bill in it, the bill flies away, and then the words and the choices come in from above and below.
/// </summary>
public sealed class YouAreBrokePanelAnimation : Node
{
    const double walletRiseDuration = 0.8, walletSettleDuration = 0.25, headerSlideDuration = 1;
    const float walletRiseBackOvershoot = 1.28f, chromeSlideBackOvershoot = 1.2f;
    const double flyFirstMoveDuration = 0.6, flySecondMoveDuration = 0.65, flyThirdMoveDuration = 0.35;

    // From their own places.
    const float headerStartY = -700, footerStartY = 700;

    // From the middle of the screen.
    static readonly Vector2 walletStartAnchoredPosition = new(-20, 1400);
    /// <summary>
    /// Y grows downwards: the wallet comes from 1400 below the middle, rises to -10 and sinks back
    /// to -3. Its X of -20 stays the same throughout.
    /// </summary>
    const float walletRiseY = -10, walletSettleY = -3;

    // From the middle of the wallet.
    static readonly Vector2 flyStartAnchoredPosition = new(0, -90);
    /// <summary>
    /// X swings from 0 to 230, -210 and 60 while Y keeps falling, so the bill zigzags upwards. The
    /// facesRight values in Begin follow these swings and must change with them.
    /// </summary>
    static readonly Vector2 flyFirstEndAnchored = new(230, -250), flySecondEndAnchored = new(-210, -420), flyThirdEndAnchored = new(60, -900);

    readonly Background backdrop = new(Background.Match);
    readonly Image flyRect = new("money-with-wings") { Place = Place.Center(230, 230) };
    readonly Wallet walletRect;
    readonly Node headerRect;
    readonly Node footerRect;
    Sequence? sequence;

    public YouAreBrokePanelAnimation(TextPrefab place, Node rewards, Node home, Node watch)
    {
        Blocks = true;
        walletRect = new Wallet(flyRect) { Place = Place.Center(440, 340) };
        Add(backdrop, walletRect);
        headerRect = Add(new Column
        {
            Place = Place.Top(430, sides: 60, y: 150).Upright,
            Gap = 16,
            Children = [new Ribbon { Height = 128 }, place],
        });
        // The ribbon is created inside the column's list and has no field, so it is looked up
        // here.
        headerRect.Find<Ribbon>()!.Show("game.you_are_broke", hasWon: false);
        footerRect = Add(new Column
        {
            Place = Place.Bottom(440, sides: 60, y: 80).Upright,
            Gap = 50,
            Along = Align.End,
            Children = [rewards, new Row { Gap = 24, Children = [home, watch] }],
        });
        PrepareIntroStartState();
    }

    public void PrepareIntroStartState()
    {
        // A sequence still running would move the nodes away from the places set below. There is
        // none yet when the constructor calls this.
        sequence?.Kill();
        walletRect.Offset = walletStartAnchoredPosition;
        flyRect.Offset = flyStartAnchoredPosition;
        flyRect.Scale = Vector2.One;
        flyRect.Alpha = 1;
        headerRect.Offset = new Vector2(0, headerStartY);
        footerRect.Offset = new Vector2(0, footerStartY);
    }

    /// <summary>Ends when everything has arrived, or when it was closed on the way.</summary>
    public async Task Play(bool skipHeader) => await (sequence = Begin(skipHeader));

    Sequence Begin(bool skipHeader)
    {
        PrepareIntroStartState();
        backdrop.Alpha = 0;
        // This fade is not part of the sequence: it runs while the wallet rises, and needs its own
        // call for real time.
        backdrop.FadeTo(1, 0.25).OnRealTime();
        var motion = new Sequence(this);
        motion.Add(walletRect.MoveTo(walletStartAnchoredPosition with { Y = walletRiseY }, walletRiseDuration, Ease.OutBackBy(walletRiseBackOvershoot)));
        motion.Add(walletRect.MoveTo(walletStartAnchoredPosition with { Y = walletSettleY }, walletSettleDuration, Ease.OutCubic));
        Fly(flyFirstEndAnchored, flyFirstMoveDuration, facesRight: true);
        Fly(flySecondEndAnchored, flySecondMoveDuration, facesRight: false);
        Fly(flyThirdEndAnchored, flyThirdMoveDuration, facesRight: true);
        // Runs alongside the third flight and lasts as long, so the bill is gone when it arrives.
        motion.With(flyRect.FadeTo(0, flyThirdMoveDuration, Ease.InCubic));
        // When skipped, the header and footer stay at their starting offsets of -700 and 700, and
        // the sequence ends with the bill.
        if (!skipHeader)
        {
            motion.Add(headerRect.MoveTo(Vector2.Zero, headerSlideDuration, Ease.OutBackBy(chromeSlideBackOvershoot)));
            motion.Add(footerRect.MoveTo(Vector2.Zero, headerSlideDuration, Ease.OutBackBy(chromeSlideBackOvershoot * 0.92f)));
        }

        motion.OnRealTime();
        return motion;

        // The flip is a step of the sequence because it has to wait for its own flight; set
        // directly, all three would happen at once while the sequence is being built. A scale of
        // -1 mirrors the picture.
        void Fly(Vector2 to, double seconds, bool facesRight) =>
            motion.Call(() => flyRect.Scale = new Vector2(facesRight ? -1 : 1, 1)).Add(flyRect.MoveTo(to, seconds, Ease.InOutCubic));
    }
}
