namespace Brelta.Server;

// AWAITS side-games: the five events. Delete this file then.
sealed class NoSideGamesYet : Placeholder
{
    [Call("get_tournament_for_client")]
    static string Tournament() => """{"success":true,"has_any_tournament":false}""";

    [Call("minigames_get_player_active_state")]
    [Call("puzzle_get_active_puzzle_minigames")]
    [Call("challenge_get_active_challenge_minigames")]
    [Call("building_get_active_building_minigames")]
    [Call("irantourism_get_active_minigames")]
    static string Rounds() => """{"success":true,"puzzle_minigames":[],"challenge_minigames":[],"building_minigames":[],"irantourism_minigames":[]}""";
}
