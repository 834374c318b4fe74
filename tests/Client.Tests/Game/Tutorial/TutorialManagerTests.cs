/*
 * Gives TutorialManager short scripts and follows a card from its trigger to the moment the game
 * goes on. The fixture lays a panel of three buttons on the game screen: the green one carries a
 * tutorial target and reports the purchase, and the grey one shows whether the screen below can be
 * reached, since Game.Press throws where it is covered. Begin starts a script, TriggerStep asks
 * for a card and Shown reads what is up. The tests then take away targets, panels or the whole
 * screen to see that the clock and the controls come back.
 */
namespace Brelta.Client.Tests.Game;

public sealed class TutorialManagerTests : ScreenFixture
{
    /// <summary>
    /// The manager is looked up at the press, not here, so the button can be made before Begin has
    /// created one.
    /// </summary>
    readonly Button payButton = new(null, Tone.Green) { Pressed = () => TutorialManager.instance!.TriggerStep(StepType.BuyTile) };
    readonly Button passButton = new(null, Tone.Grey) { Pressed = () => { } };
    readonly Column panel = new() { Place = Place.Center(600, 700, 100, -300), Padding = 40, Gap = 20 };

    public TutorialManagerTests() : base("Game")
    {
        payButton.Add(new TutorialTarget(TutorialTargetKeys.BuyPanelBuyButton));
        // The green button stands second, so index 1 is where it has to return to after a card.
        panel.Add(new Button(null, Tone.Blue), payButton, passButton);
        GameUICache.PlaceInLayer(panel, GameUILayer.GameUI);
    }

    TutorialManager Begin(params TutorialStep[] steps)
    {
        // The script is set in the initialiser because Initialize is called right after the
        // manager is placed.
        var tutorial = new TutorialManager { Script = new TutorialScript(0.4, [new TutorialLevel(0, TutorialType.Game, steps)]) };
        GameUICache.PlaceInLayer(tutorial, GameUILayer.TopOverlay);
        tutorial.Initialize();
        return tutorial;
    }

    /// <summary>The text of the card on the screen.</summary>
    string? Shown => Game.Root.Find<TutorialCard>() is { Active: true } card ? card.tutorialText.GetText() : null;

    static TutorialStep Buy => new(StepType.EnterOnEmptyTile, "Buy it!", StepType.BuyTile, StepType.BuyTile, [TutorialTargetKeys.BuyPanelHighlight], stepAudioClip: "ParrotTalk");

    /// <summary>
    /// It waits for the same BuyTile that the green button triggers, so pressing that button leads
    /// from Buy to this card.
    /// </summary>
    static TutorialStep Bought => new(StepType.BuyTile, "It is yours!");

    [Fact]
    public void AControlWorksAboveTheDarkAndFindsItsWayBack()
    {
        // Both places are measured before the card comes, to compare them while the button is
        // lifted and after its return.
        var payPlace = payButton.ScreenRect;
        var passPlace = passButton.ScreenRect;
        Begin(Buy, Bought).TriggerStep(StepType.EnterOnEmptyTile);
        Game.Play(1);
        Assert.Equal("Buy it!", Shown);
        Assert.Equal(0, Game.Clock.Scale);
        Assert.Equal(Game.Audio.Sounds["ParrotTalk"].Volume, AudioManager.TutorialSource.Volume);
        // The button has left its panel but must look as if it hadn't moved. The grey one below
        // must not slide up into the gap, and can't be pressed under the dark.
        Assert.NotEqual(panel, payButton.Parent);
        Assert.InRange((payPlace.Center - payButton.ScreenRect.Center).Length(), 0, 0.01f);
        Assert.Equal(passPlace, passButton.ScreenRect);
        Assert.Throws<InvalidOperationException>(() => Game.Press(passButton));

        Game.Press(payButton);
        Assert.Equal(panel, payButton.Parent);
        // The parent alone isn't enough: at another index the column would lay the buttons out in
        // a different order.
        Assert.Equal(1, payButton.SiblingIndex);
        Assert.Equal(1, Game.Clock.Scale);
        Game.Play(1);
        Assert.Equal(payPlace, payButton.ScreenRect);
        Assert.Equal("It is yours!", Shown);
    }

    [Fact]
    public void WhatHappensWhileACardIsOnItsWayIsNotLost()
    {
        var tutorial = Begin(Buy, Bought, new(StepType.OnLandOnGo, "Go!", objectsToShow: ["nowhere"]), new(StepType.PayRent, "Paid!"), new(StepType.OnGoToJail, "Jail!"));
        // Only the last counts, and it comes up when the card before it has nothing to show.
        tutorial.TriggerStep(StepType.OnLandOnGo);
        tutorial.TriggerStep(StepType.PayRent);
        tutorial.TriggerStep(StepType.OnGoToJail);
        // The screen is blocked at first while a card is on its way, and half a second later it
        // must be free again although nothing has come up.
        Assert.Throws<InvalidOperationException>(() => Game.Press(passButton));
        Game.Play(0.5);
        // Nothing may ever come, and the game goes on meanwhile.
        Game.Press(passButton);
        Game.Play(2);
        // After 2.5 seconds the card for Go still seeks its target. By 4.5 it has been given up
        // and the jail card is up, without the one for the rent.
        Assert.Null(Shown);
        Game.Play(2);
        Assert.Equal("Jail!", Shown);
        Game.Press(Game.Root.Find<TutorialCard>()!.nextStepButton);

        // Who has bought already need not be told to.
        tutorial.TriggerStep(StepType.EnterOnEmptyTile);
        tutorial.TriggerStep(StepType.BuyTile);
        Game.PlayUntil(() => Shown is not null);
        Assert.Equal("It is yours!", Shown);
    }

    [Fact]
    public void ACardForWhichTheButtonRefusesHoldsNothingUpAndComesAnotherTime()
    {
        // While the button refuses, the card can't be shown, so the press on the grey button must
        // get through right after the trigger.
        payButton.Refused = true;
        var tutorial = Begin(Buy, Bought);
        tutorial.TriggerStep(StepType.EnterOnEmptyTile);
        Game.Press(passButton);
        Game.Play(4);
        Assert.Null(Shown);

        payButton.Refused = false;
        tutorial.TriggerStep(StepType.EnterOnEmptyTile);
        // This time the button refuses only after the card has set out, and the screen must be
        // free again just the same.
        Game.Play(0.2);
        payButton.Refused = true;
        Game.Play(0.3);
        Game.Press(passButton);

        payButton.Refused = false;
        // Two attempts have failed by now, and neither may have used the step up.
        tutorial.TriggerStep(StepType.EnterOnEmptyTile);
        Game.Play(1);
        Assert.Equal("Buy it!", Shown);
    }

    [Fact]
    public void NobodyIsStuckBeforeACardWhosePanelIsGone()
    {
        Begin(Buy, Bought).TriggerStep(StepType.EnterOnEmptyTile);
        Game.Play(1);
        Assert.Equal("Buy it!", Shown);
        // The button is lifted out of the panel at this moment, so it has to be destroyed with a
        // panel that is no longer its parent.
        panel.Destroy();
        Game.Play(4);
        Assert.Null(Shown);
        Assert.True(payButton.IsDestroyed);
        Assert.Equal(1, Game.Clock.Scale);
    }

    [Fact]
    public void ATileThatIsLitStaysWhereItIsWhenTheBoardIsLaidOutAnew()
    {
        var board = new BoardLayout(BoardData.For(GameDifficulty.Simple)) { Place = Place.Center(1020, 1020, y: 90) };
        GameUICache.PlaceInLayer(board, GameUILayer.GameUI);
        var jail = board.Tiles[board.JailTileIndex];
        var tile = jail.ScreenRect;
        var pawns = jail.container.ScreenRect;
        // The tile and the container of its pawns are lit together, though one lies within the
        // other, so both places are compared.
        Begin(new TutorialStep(StepType.SeeJail, "Jail!", objectsToShow: [TutorialTargetKeys.TilePawns, TutorialTargetKeys.Tile])).TriggerStep(StepType.SeeJail, jail);
        Game.Play(1);
        // New nodes on another tile make the board lay itself out while the jail is lifted. The
        // drift of tile and pawns together must stay within 0.1.
        board.Tiles[0].Add(new Node());
        board.Tiles[0].container.Add(new Node());
        Assert.InRange((tile.Center - jail.ScreenRect.Center).Length() + (pawns.Center - jail.container.ScreenRect.Center).Length(), 0, 0.1f);
        Game.Press(Game.Root.Find<TutorialCard>()!.nextStepButton);
        Assert.Equal(tile, jail.ScreenRect);
        Assert.Equal(pawns, jail.container.ScreenRect);
    }

    [Fact]
    public void AMatchThatIsLeftWhileACardIsUpDoesNotFreezeTheGame()
    {
        Begin(Buy, Bought).TriggerStep(StepType.EnterOnEmptyTile);
        Game.Play(1);
        Assert.Equal(0, Game.Clock.Scale);
        // With the screen gone nobody can press the card any more, so leaving has to set the clock
        // going by itself.
        GoTo("Home");
        Assert.Equal(1, Game.Clock.Scale);
        Assert.Null(TutorialManager.instance);
    }
}
