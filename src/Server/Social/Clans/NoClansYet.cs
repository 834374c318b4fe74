namespace Brelta.Server;

// AWAITS clans: groups. Delete this file then.
sealed class NoClansYet : Placeholder
{
    [Route("GET /v2/user/{id}/group")]
    static void Own() { }

    [Call("get_clan_by_id")]
    static void OfPlayer() { }
}
