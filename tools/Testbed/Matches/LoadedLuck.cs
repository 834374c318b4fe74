namespace Brelta.Testbed;

/// <summary>Gives the faces and cards that a test has laid ready, and leaves the rest to chance.</summary>
public sealed class LoadedLuck(Random random) : MatchLuck(random)
{
    public Queue<int> Faces { get; } = [];

    /// <summary>The chance cards that come next, by their place in the deck.</summary>
    public Queue<int> Cards { get; } = [];

    public override int RollDie(int? replaced = null) => Faces.TryDequeue(out var face) ? face : base.RollDie(replaced);

    public override int DrawCard() => Cards.TryDequeue(out var card) ? card : base.DrawCard();
}
