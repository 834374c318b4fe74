/*
 * Asks for the game's row anew on each try, poll or not, and passes it on only if is_active is
 * set.
 */
namespace Brelta.Client;

/// <summary>The waiting popup of a side game.</summary>
public abstract class SideGameWaitingPopup(SideGame game) : EventWaitingPopup<MinigameData>(game.Texts.Title, game.Color, game.Logo, "common.starts")
{
    protected override Type? JoinPopup => game.Screens.Join;

    protected override async Task<MinigameData?> FetchIfOpen(bool isPoll) => await game.FetchRow() is { is_active: true } row ? row : null;
}
