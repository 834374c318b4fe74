namespace Brelta.Client;

/// <summary>Whether the match shows anything of the travel game: only to those who take part in it, and not offline.</summary>
public static class IranTourismMatchUiGate
{
    public static bool ShouldShowIranTourismInMatchUi => GameManager.Instance is { IsOnlineOrFakeOnline: true }
        && ServiceLocator.Get<AllData>().IsInActiveEnteredIranTourismMinigame();
}
