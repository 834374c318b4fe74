/*
 * Tests the puzzle event from the home screen inwards: winning pieces, revealing them, claiming
 * milestones, and what remains after the round ends. Open sets up most cases by enrolling the
 * player, granting pieces on the server and entering the popup. Tests then move the clock with
 * Play and Jump and compare the board, the reward bar and the device's data. Server calls are
 * scripted to fail or lose their answer where a test needs the device and the server to disagree
 * for a while.
 */
using Brelta.Server;

namespace Brelta.Client.Tests.SideGames;

public sealed class PuzzleTests : EventFixture
{
    const string RevealCall = "puzzle_ack_pieces_revealed_in_ui", ClaimCall = "puzzle_claim_puzzle_safepoint_rewards";

    /// <summary>
    /// Leaves the given numbers of revealed and waiting pieces. The whole sum is granted first,
    /// then the earliest are struck from the waiting list, which makes them count as revealed. Five
    /// of the 25 pieces reach the first milestone, which is why many tests start from 4 or 5.
    /// </summary>
    PuzzleGamePopup Open(int revealed, int waiting)
    {
        game.Wait(async () => await Data.EnterPuzzleMinigame((await Data.GetActivePuzzleMinigames())[0].puzzle_id!));
        var userId = game.UserId;
        world.Do(server =>
        {
            server.Get<Puzzle>().Grant(server.Accounts[userId], revealed + waiting);
            server.Accounts[userId].Own<PuzzleProgress>().waiting.RemoveRange(0, revealed);
        });
        return Enter<PuzzleGamePopup>(home => home.puzzleMinigameButton);
    }

    [Fact]
    public void AMatchBringsPiecesThatAreAnnouncedAndOutlastARestart()
    {
        var player = game;
        ChangePlayer(me => (me.Player.level, me.Player.gamesPlayed) = (20, OnlineMatch.GamesBefore));
        game.Wait(async () => await Data.EnterPuzzleMinigame((await Data.GetActivePuzzleMinigames())[0].puzzle_id!));
        var match = new OnlineMatch(GameMode.Online4Player, player);
        match.PlayToTheEnd();
        match.GoHome();
        // The number won depends on the match, so it is read from the server and used as the
        // expected value for both the popup and the restart.
        var won = world.Do(server => server.Accounts[player.UserId].Own<PuzzleProgress>().waiting.Count);
        world.Play(3);
        var grant = Shown<MinigameGrantPopup>();
        Assert.Equal(LocalizationManager.GetFormatted("minigame.got_puzzle_pieces", won), grant.messageText.GetText());

        game.Close();
        // Device and server are both stopped, so the pieces seen afterwards must come from what
        // was saved.
        world.StopServer();
        world.StartServer();
        game = game.StartAgain().PlayUntilHome();
        world.Play(2);
        Assert.Equal(won, Data.GetPendingPuzzlePiecesToReveal());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheMarksAtHomeStayForTheFinishedDayAndGoWhenTheNextRoundIsAnnounced(bool isMidnightMissed)
    {
        // Two waiting pieces light the badge, and five revealed ones light the milestone mark, so
        // both are on when the round ends.
        game.Press(Open(revealed: 5, waiting: 2).closeButton!);
        var marks = Shown<HomePanel>().puzzleMinigameButton.markers;
        world.Jump(TimeSpan.FromDays(5));
        world.Play(2);
        Assert.True(marks.badge.Active && marks.safepoint.Active);
        var finished = Enter<PuzzleFinishedPopup>(home => home.puzzleMinigameButton);
        // The popup stays open for both looks; the second, three hours later, proves that its text
        // follows the clock. Hours are rounded up, so 2.2 hours read as 3.
        for (var look = 0; look < 2; look++)
        {
            var hours = world.Do(server => server.Get<Puzzle>().Round is var round ? (int)Math.Ceiling((round.End - round.Now).TotalHours) : 0);
            Assert.EndsWith(LocalizationManager.GetFormatted("minigame.hours_left", "", hours), finished.FindAll<TextPrefab>().MaxBy(line => line.GetText().Length)!.GetText());
            world.Jump(TimeSpan.FromHours(3));
            world.Play(2);
        }

        finished.ClosePopup();

        // In the second case both list calls fail across midnight, so the device cannot learn of
        // the next round until they work again and the button is pressed.
        string[] calls = isMidnightMissed ? ["minigames_get_player_active_state", "puzzle_get_active_puzzle_minigames"] : [];
        Array.ForEach(calls, call => world.Script(call, _ => new { success = false }));
        world.Jump(TimeSpan.FromDays(1));
        world.Play(2);
        Array.ForEach(calls, world.Unscript);
        if (isMidnightMissed)
            Enter<PuzzleNotStartedPopup>(home => home.puzzleMinigameButton);
        Assert.False(marks.badge.Active || marks.safepoint.Active);
    }

    /// <summary>
    /// Four pieces fall short of the first milestone and none waits, so no deadline matters. One
    /// waiting piece or a fifth revealed one is reason enough to name the hours.
    /// </summary>
    [Theory]
    [InlineData(4, 0, false)]
    [InlineData(4, 1, true)]
    [InlineData(5, 0, true)]
    public void TheLastHoursAreNamedOnlyToWhomSomethingWaitsFor(int revealed, int waiting, bool isNamed)
    {
        game.Press(Open(revealed, waiting).closeButton!);
        world.Play(1);
        world.Jump(TimeSpan.FromDays(5));
        var finished = Enter<PuzzleFinishedPopup>(home => home.puzzleMinigameButton);
        // Only the wording after the hours placeholder is compared, so the test does not depend on
        // the number of hours left.
        Assert.Equal(isNamed, TextsOf(finished).Any(text => text.EndsWith(LocalizationManager.Get("minigame.hours_left").Split("{1}")[1])));
    }

    [Fact]
    public void ResultsThatAreAskedForAfterMidnightAreNotThoseOfTheNextRound()
    {
        game.Press(Open(revealed: 7, waiting: 0).closeButton!);
        world.Play(1);
        world.Jump(TimeSpan.FromDays(5));
        var finished = Enter<PuzzleFinishedPopup>(home => home.puzzleMinigameButton);
        // The popup was opened in the finished round and stays open into the next. Its button must
        // still lead to the old board with its seven pieces.
        world.Jump(TimeSpan.FromDays(1));
        game.Press(finished.showResultsButton);
        Assert.Equal(7, Shown<PuzzleGamePopup>().board.ShownPieces.Count());
    }

    [Fact]
    public void APieceFliesInOnlyAfterTheServersYes()
    {
        // With 4 revealed, the next piece is the one that reaches the first milestone, so the
        // claim button also shows whether the reveal has taken effect.
        var puzzle = Open(revealed: 4, waiting: 2);
        Assert.DoesNotContain(LocalizationManager.Get("minigame.not_reached"), TextsOf(puzzle));
        var next = int.Parse(Data.PeekFirstPendingPuzzlePieceId()!);
        var bar = puzzle.rewardBarView;
        world.Script(RevealCall, _ => new { success = false });
        game.Press(puzzle.revealButton);
        world.Play(0.5);
        Assert.Contains(LocalizationManager.Get("common.that_didn_t_work_try"), Toasts);
        // A refused reveal changes nothing: the board keeps 4 pieces and the milestone stays out
        // of reach.
        Assert.Equal(4, puzzle.board.ShownPieces.Count());
        Assert.False(bar.claimButton.Active);

        world.Unscript(RevealCall);
        game.Press(puzzle.revealButton);
        world.Play(0.5);
        // Half a second after the server's yes the piece is still on its way; two seconds later it
        // lies on the board and the milestone pulses.
        Assert.DoesNotContain(next, puzzle.board.ShownPieces);
        world.Play(2);
        Assert.Contains(next, puzzle.board.ShownPieces);
        Assert.Equal(5, puzzle.board.ShownPieces.Count());
        Assert.True(bar.claimButton.Active);
        Assert.True(bar.safepointSlots[0].IsPulsing);
    }

    [Fact]
    public void TheFinishPlaysAfterTheLastPieceAndOnlyThen()
    {
        var puzzle = Open(revealed: 23, waiting: 2);
        game.Press(puzzle.revealButton);
        world.Play(0.8);
        // The second press comes 0.8 seconds after the first, and both pieces must still arrive.
        game.Press(puzzle.revealButton);
        world.Play(1);
        Assert.True(puzzle.rewardBarView.claimButton.Interactable);
        world.Play(1.5);
        // The finish blocks claiming while it runs, and the whole picture replaces the pieces only
        // at its end.
        Assert.False(puzzle.rewardBarView.claimButton.Interactable);
        Assert.False(puzzle.board.ShowsWholePicture);
        world.Play(4);
        Assert.True(puzzle.rewardBarView.claimButton.Interactable);
        Assert.True(puzzle.board.ShowsWholePicture);
        Assert.False(puzzle.revealButton.Active);

        game.Press(Key.Back);
        // On reopening, the finished picture is there at once, without the finish being played
        // again.
        Assert.True(Enter<PuzzleGamePopup>(home => home.puzzleMinigameButton).board.ShowsWholePicture);
    }

    /// <summary>
    /// The single waiting piece is the last one. After 0.5 seconds it is still arriving; at 2.5 the
    /// closing falls into the later motion, and the ticking sound must stop in either case.
    /// </summary>
    [Theory]
    [InlineData(0.5)]
    [InlineData(2.5)]
    public void ClosingInMidMotionLeavesNothingBehind(double seconds)
    {
        game.Press(Open(revealed: 24, waiting: 1).revealButton);
        world.Play(seconds);
        game.Press(Key.Back);
        Shown<HomePanel>();
        Assert.False(AudioManager.IsPlaying("Ticking"));
    }

    [Fact]
    public void APickedMilestoneStaysPickedAndItsChestCountsFromTheOldPurse()
    {
        // Sixteen pieces reach the first three of five milestones. Slot 3 is therefore out of
        // reach, while slot 2 can be claimed ahead of the two before it.
        var bar = Open(revealed: 16, waiting: 9).rewardBarView;
        game.Press(bar.safepointSlots[3].slotButton);
        Assert.False(bar.claimButton.Active);
        game.Press(bar.safepointSlots[2].slotButton);
        game.Press(bar.claimButton);
        // The card must count up from the 30 gems held before the claim to 45; starting from the
        // updated purse would hide the gain of 15.
        Assert.Equal([(RewardItem.Gem, 30, 45)], Shown<RewardPopup>().Holders.Select(card => (card.item, card.fromValue, card.toValue)));
        game.Find<RewardPopup>()!.ClosePopup();
        world.Play(1);
        // The bar stays on the claimed slot instead of jumping to slot 0 or 1, which still pulse
        // because their rewards are waiting.
        Assert.Equal(2, bar.ShownIndex);
        Assert.True(bar.alreadyClaimedIndicator.Active);
        Assert.False(bar.claimButton.Active);
        Assert.Equal([true, true, false, false, false], bar.safepointSlots.Select(slot => slot.IsPulsing));
        Assert.True(Data.HasUnclaimedPuzzleSafepoints());
    }

    [Theory]
    [InlineData(RevealCall)]
    [InlineData(ClaimCall)]
    public void ALostAnswerLosesNothingAndGivesNothingTwice(string call)
    {
        var puzzle = Open(revealed: 5, waiting: 1);
        // The server carries out the call but the device never hears of it, so a later attempt
        // must neither repeat the reward nor lose the piece.
        game.Line.LoseAnswerTo(call);
        game.Press(call == RevealCall ? puzzle.revealButton : puzzle.rewardBarView.claimButton);
        world.Play(15);

        game.Press(puzzle.revealButton);
        world.Play(3);
        // After a lost reveal the milestone is still to be claimed; after a lost claim it is
        // already taken, so the button must be gone.
        Assert.Equal(call == RevealCall, puzzle.rewardBarView.claimButton.Active);
        if (call == RevealCall)
            game.Press(puzzle.rewardBarView.claimButton);
        world.Play(3);
        Assert.Equal(6, puzzle.board.ShownPieces.Count());
        Assert.True(puzzle.rewardBarView.safepointSlots[0].IsClaimed);
        // A second payout of the same chest would push the coins above 1100.
        Assert.Equal(1100, Data.thisPlayer!.coin);
        Assert.False(Data.HasUnclaimedPuzzleSafepoints());
    }

    [Fact]
    public void PiecesThatTheListDoesNotKnowYetStayWhereTheyWereRevealed()
    {
        game.Press(Open(revealed: 4, waiting: 0).closeButton!);
        Shown<HomePanel>();
        // With both list calls failing, the device knows of the new pieces only from the match
        // rewards applied below.
        world.Script("minigames_get_player_active_state", _ => new { success = false });
        world.Script("puzzle_get_active_puzzle_minigames", _ => new { success = false });
        var userId = game.UserId;
        string[] won = [.. world.Do(server => server.Get<Puzzle>().Grant(server.Accounts[userId], 2))];
        Data.ApplyEndGamePuzzleRewards(new GameRewards { puzzle_granted_piece_ids = [.. won] });

        var puzzle = Enter<PuzzleGamePopup>(home => home.puzzleMinigameButton);
        Assert.Equal(4, puzzle.board.ShownPieces.Count());
        // Pieces that are won but not revealed must not raise the counter, even though the list on
        // the device is out of date.
        Assert.Equal(LocalizationManager.GetFormatted("puzzle.piece", 4, 25), puzzle.puzzleCounter.GetText());
        foreach (var piece in won)
        {
            game.Press(puzzle.revealButton);
            world.Play(2);
            Assert.Contains(int.Parse(piece), puzzle.board.ShownPieces);
        }

        Assert.Equal(6, puzzle.board.ShownPieces.Count());
        Assert.Equal(LocalizationManager.GetFormatted("puzzle.piece", 6, 25), puzzle.puzzleCounter.GetText());
    }

    [Fact]
    public void WaitingPiecesCanBeRevealedAfterTheDeadline()
    {
        var puzzle = Open(revealed: 3, waiting: 2);
        world.Jump(TimeSpan.FromDays(5));
        world.Play(3);
        Assert.False(puzzle.Find<CountdownPill>()!.Active);
        // One piece is revealed on the board left open past the deadline, the other after
        // returning through the results: 3 + 2 makes 5.
        game.Press(puzzle.revealButton);
        world.Play(1);
        game.Press(Key.Back);

        game.Press(Enter<PuzzleFinishedPopup>(home => home.puzzleMinigameButton).showResultsButton);
        puzzle = Shown<PuzzleGamePopup>();
        game.Press(puzzle.revealButton);
        world.Play(2);
        Assert.Equal(5, puzzle.board.ShownPieces.Count());
        Assert.False(puzzle.revealButton.Active);

        // Who missed the event has no results.
        game = world.NewDevice().AfterFirstMatch().AtHome(me => me.Player.level = 5);
        Assert.False(Enter<PuzzleFinishedPopup>(home => home.puzzleMinigameButton).showResultsButton.Active);
    }
}
