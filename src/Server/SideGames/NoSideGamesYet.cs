namespace Brelta.Server;

// AWAITS side-games: the tournament. Delete this file then.
sealed class NoSideGamesYet : Placeholder
{
    [Call("get_tournament_for_client")]
    static string Tournament() => """{"success":true,"has_any_tournament":false}""";
}
