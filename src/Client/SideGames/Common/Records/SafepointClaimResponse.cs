namespace Brelta.Client;

/// <summary>What came of claiming a milestone.</summary>
public abstract class SafepointClaimResponse : RpcResponseBase
{
    public List<PuzzleSafepointGrant>? rewards_granted;
}
