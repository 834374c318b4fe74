namespace Brelta.Server;

[StoredAs("challenge")]
public sealed class ChallengesProgress : SideGameProgress
{
    public int tile = 1;
}
