/*
 * Runs matches without a person in two game modes, each through MatchStage.Load for 180 seconds.
 */
namespace Brelta.Gallery;

static class MatchPages
{
    /// <summary>Bots have played for three minutes.</summary>
    [Page(seconds: 180)]
    static Node Match() => MatchStage.Load(GameMode.FakeOnline4Player, hasPerson: false);

    [Page(seconds: 180)]
    static Node MatchTeams() => MatchStage.Load(GameMode.FakeOnline2Vs2Player, hasPerson: false);
}
