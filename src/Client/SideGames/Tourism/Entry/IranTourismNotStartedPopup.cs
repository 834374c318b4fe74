/*
 * Shows the shared waiting screen for the tour, with no join popup to lead to.
 */
namespace Brelta.Client;

public sealed class IranTourismNotStartedPopup() : SideGameWaitingPopup(SideGame.Tourism)
{
    protected override Type? JoinPopup => null;
}
