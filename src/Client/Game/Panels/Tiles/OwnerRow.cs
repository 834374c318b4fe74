/*
 * Shows the avatar and name of a tile's owner, and hides the whole row if there is none.
 */
namespace Brelta.Client;

/// <summary>Whose tile it is.</summary>
sealed class OwnerRow : Row
{
    readonly GameAvatarHolder avatar = new(104);

    public OwnerRow()
    {
        Gap = 20;
        Along = Align.Center;
        Add(avatar, avatar.nameText);
    }

    public void Show(Tile tile)
    {
        Active = tile.currentConfig.Owner is not null;
        if (tile.currentConfig.Owner is { } seat)
            avatar.SetInfo(seat);
    }
}
