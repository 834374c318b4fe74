/*
 * Signs the player up for the tour, giving the shared join popup the enter call and a text for
 * failures without their own.
 */
namespace Brelta.Client;

public sealed class IranTourismJoinPopup : SideGameJoinPopup
{
    public IranTourismJoinPopup() : base(SideGame.Tourism) => FallbackFailure = "travel.couldn_t_sign_up_iran";

    protected override async Task<MinigameEnterResponse?> Enter(string id) => (await Data.EnterIranTourismMinigame(id)).Data;
}
