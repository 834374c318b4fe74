namespace Brelta.Client;

/// <summary>How far a player is in every event that runs.</summary>
public sealed class ActivePlayerMinigameSnapshotResponse : RpcResponseBase
{
    public string? user_id;
    public ActivePlayerMinigameSnapshotTournament? tournament;
    public ActivePlayerMinigameSnapshotPuzzle? puzzle;
    public ActivePlayerMinigameSnapshotChallenge? challenge;
    public ActivePlayerMinigameSnapshotIranTourism? irantourism;
    public ActivePlayerMinigameSnapshotBuilding? building;
}
