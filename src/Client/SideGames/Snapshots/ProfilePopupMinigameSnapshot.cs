namespace Brelta.Client;

/// <summary>How far a player is in every event that runs, as it comes with the rest of their profile.</summary>
public sealed class ProfilePopupMinigameSnapshot
{
    public ActivePlayerMinigameSnapshotTournament? tournament;
    public ActivePlayerMinigameSnapshotPuzzle? puzzle;
    public ActivePlayerMinigameSnapshotChallenge? challenge;
    public ActivePlayerMinigameSnapshotBuilding? building;
    public ActivePlayerMinigameSnapshotIranTourism? irantourism;
}
