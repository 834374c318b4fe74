using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Brelta.Client;

/// <summary>Tells what the player is touching.</summary>
[Spare]
public static class UIReviewer
{
    /// <summary>Null while nothing is held down.</summary>
    public static Node? GetMouseObject() =>
        Host.Current.Input is var input && (input.WentDown || input.IsDown) && IsPointerOverUI(input.Position, out var node) ? node : null;

    public static bool IsPointerOverUI(Vector2 position, [NotNullWhen(true)] out Node? obj) => (obj = Host.Current.Input.NodeAt(position)) is not null;
}
