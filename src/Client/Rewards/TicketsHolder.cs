namespace Brelta.Client;

/// <summary>The pictures of tickets and throwing items.</summary>
public static class TicketsHolder
{
    static readonly string[] pictures = ["die", "cards", "prize-wheel", "key", "tomato", "slipper", "heart", "rose", "egg", "bomb"];

    /// <summary>Null for a kind that this version doesn't know.</summary>
    public static Picture? GetSprite(TicketKind kind) => pictures.ElementAtOrDefault((int)kind) is { } name ? Host.Current.Content.Picture(name) : null;

    /// <param name="id">The number under which the server knows a throwing item; an unknown one is a tomato.</param>
    public static Picture GetRTGById(int id) => GetSprite(TicketKind.RTG_Tomato_0 + Math.Max(0, id)) ?? GetSprite(TicketKind.RTG_Tomato_0)!;
}
