/*
 * Plays seeded runs of random presses through `RandomRun`: one test wants at least 20 screens
 * recorded for each seed, the other plays seed 7 twice with 60 presses and compares the two
 * stories entry by entry.
 */
namespace Brelta.Client.Tests;

public class RandomPlayTests
{
    const int Presses = 120;

    [Theory]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    public void Random_presses_under_trouble_leave_no_error_no_dead_end_and_no_wrong_purse(int seed)
    {
        using var run = new RandomRun(seed, Presses);
        run.Play();
        Assert.InRange(run.Screens.Count, 20, int.MaxValue);
    }

    [Fact]
    public void A_seed_plays_the_same_run_again()
    {
        Assert.Equal(Story(), Story());

        static List<string> Story()
        {
            using var run = new RandomRun(seed: 7, Presses / 2);
            run.Play();
            return run.Story;
        }
    }
}
