using System.Numerics;

namespace Brelta.Client;

/// <summary>The parts of the lobby that the player sees turn into the door.</summary>
public sealed record MatchFoundLobby(Node? MagnifyingGlass, Node? PartyMatchFull, Node? GameModeBadge)
{
    /// <summary>Nothing came of the match, and a lobby that is still there searches on.</summary>
    public void PutBack()
    {
        foreach (var part in new[] { MagnifyingGlass, PartyMatchFull, GameModeBadge }.Where(part => part.IsAlive()))
            Host.Current.Tweens.Kill(part!);
        MagnifyingGlass.Live()?.Scale = Vector2.One;
        PartyMatchFull.Live()?.Scale = Vector2.One;
        GameModeBadge.Live()?.Offset = Vector2.Zero;
        GameModeBadge.Live()?.Active = true;
    }
}
