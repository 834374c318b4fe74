/*
 * Moves the lobby's middle, status line, timer and tips through searching, creating and found.
 * Both start methods go through ShowInMiddle, which also raises IsMatchmakingActive, on which
 * leaving depends. Both reports of a found match end in MarkMatchFoundUi, which acts once until
 * StartFindingGameVisual lowers its flag. After an aborted match, RestartMatchmakingAfterAbort
 * unlocks leaving and goes back to searching.
 */
using System.Numerics;

namespace Brelta.Client;

// How far things are: waiting for the start, searching or making the match, found.
public sealed partial class MatchmakingPopup
{
    readonly Node beforeMatchMakingObjects = new LobbySeal("swords", 170);
    readonly Node inMatchMakingObjects = new MagnifyingGlass { Active = false };
    readonly Node partyMatchFull = new LobbySeal("party-popper", 210, "matchmaking.party_full") { Active = false };
    readonly LobbyTimer timer = new() { Weight = Weight.Bold, Color = Look.Gold, Width = 140, Active = false };
    readonly LobbyTips tipHolder = new() { Active = false };

    bool matchFoundUiApplied;

    /// <summary>From the start of the search, or of the making of a full party's match.</summary>
    public bool IsMatchmakingActive { get; private set; }

    /// <summary>
    /// Follows the magnifying glass alone: false while a full party's match is made, and not ended
    /// by MarkMatchFoundUi, which leaves the glass showing.
    /// </summary>
    public bool IsSearching => inMatchMakingObjects.Active;

    /// <summary>What the door takes over.</summary>
    public MatchFoundLobby TransitionMarkers => new(inMatchMakingObjects, partyMatchFull, gameModeBadgeRoot);

    public void StartFindingGameVisual()
    {
        MatchmakingDebugLog.Log($"StartFindingGameVisual mode={MatchmakingGameMode}");
        ShowInMiddle(inMatchMakingObjects, "matchmaking.searching");
        // Lowered for each search, or the match found after a restart would change nothing on
        // screen.
        matchFoundUiApplied = false;
        timer.Active = true;
        timer.StartTimer(FakePlayerFound);
        tipHolder.StartTips();
    }

    public void StartCreatingGameVisual()
    {
        ShowInMiddle(partyMatchFull, "matchmaking.creating");
        tipHolder.StopTips();
    }

    void ShowInMiddle(Node shown, string statusKey)
    {
        IsMatchmakingActive = true;
        status.SetLocalizedText(statusKey);
        foreach (var visual in (ReadOnlySpan<Node>)[beforeMatchMakingObjects, inMatchMakingObjects, partyMatchFull])
            visual.Active = visual == shown;
        shown.Scale = Vector2.One;
    }

    public void OnMatchFoundInNetwork()
    {
        MatchmakingDebugLog.Log($"OnMatchFoundInNetwork alreadyApplied={matchFoundUiApplied}");
        // Blocks the back key as well, since RequestClose requires the button to be visible.
        leaveButton.Active = false;
        // Stands outside the guard of MarkMatchFoundUi, so open questions are closed even if
        // GameIsFound came first.
        CloseWhatItOpened();
        MarkMatchFoundUi();
    }

    public void GameIsFound() => MarkMatchFoundUi();

    void MarkMatchFoundUi()
    {
        if (matchFoundUiApplied)
            return;
        matchFoundUiApplied = true;
        // Must come before ResetTimer, after which GetTime returns 0.
        AnalyticsManager.Instance?.LogMatchMakingDuration((int)timer.GetTime(), MatchmakingGameMode);
        status.SetLocalizedText("matchmaking.found");
        timer.StopTimer();
        timer.ResetTimer();
        timer.Active = false;
        tipHolder.StopTips();
    }

    /// <summary>Searches on alone when somebody didn't turn up for the match that was found. Its party is over.</summary>
    public void RestartMatchmakingAfterAbort(GameMode mode)
    {
        MatchmakingDebugLog.Log($"RestartMatchmakingAfterAbort mode={mode}");
        AllowClosingAgain();
        // Skips the first card, the player's own, and empties the other three where taken.
        foreach (var slot in lobbyPlayers.Skip(1).Where(slot => slot.IsAssigned))
            slot.ResetCard(keepAddButtonHidden: true);
        chatButton.Active = false;
        // Comes before FindMatch, so that the next found match meets a lowered flag and a running
        // timer.
        StartFindingGameVisual();
        driver.FindMatch(mode);
    }
}
