using System.Numerics;
using Brelta.Client;

namespace Brelta.Testbed;

/// <summary>Something that a pointer reaches now, and where.</summary>
sealed record Target(Node Node, Vector2 Point)
{
    public Node? Screen { get; } = ScreenOf(Node);

    /// <summary>A name that a button keeps in every game and on every visit, and that all rows of a list share.</summary>
    public string Kind => field ??= $"{Screen?.Name}/{Place(Node)}";

    static Node? ScreenOf(Node? node) => node is null or Client.Screen or UIPanel ? node : ScreenOf(node.Parent);

    static string Place(Node node)
    {
        if (node is Client.Screen or UIPanel || node.Parent is not { } parent)
            return "";
        var isOneOfMany = parent is Scroller || parent.Children.Count(sibling => sibling.GetType() == node.GetType()) > 8;
        return $"{Place(parent)}{(isOneOfMany ? "" : node.SiblingIndex)}{(node.GetType().Assembly == typeof(Node).Assembly ? "." : node.GetType().Name)}";
    }
}
