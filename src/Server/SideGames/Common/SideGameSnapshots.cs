/*
 * Gathers the weekly events into single replies, so that a client needn't ask each game. Of takes
 * a short summary from all five, and Snapshot serves it for the player named in the request.
 * Bundle instead gives the caller's own full rows, without the tournament.
 */
namespace Brelta.Server;

/// <summary>All events at once: for the player's own home screen, and for whoever looks at their profile.</summary>
public sealed class SideGameSnapshots : Feature
{
    public JsonObject Of(Account account) => new()
    {
        ["tournament"] = Get<Tournament>().Snapshot(account),
        ["puzzle"] = Get<Puzzle>().Snapshot(account),
        ["challenge"] = Get<Challenges>().Snapshot(account),
        ["building"] = Get<Building>().Snapshot(account),
        ["irantourism"] = Get<Tourism>().Snapshot(account),
    };

    [Call("get_active_player_minigame_snapshot")]
    JsonObject Snapshot(Request request)
    {
        var account = Accounts.Find(request.Text("user_id")) ?? throw new Refusal("User not found");
        var reply = Of(account);
        reply["success"] = true;
        reply["user_id"] = account.Id;
        return reply;
    }

    /// <summary>
    /// An event that isn't offered to the player keeps its key, with an empty list.
    /// </summary>
    [Call("minigames_get_player_active_state")]
    object Bundle(Request request) => new
    {
        success = true,
        puzzle_minigames = Get<Puzzle>().Rows(request),
        challenge_minigames = Get<Challenges>().Rows(request),
        building_minigames = Get<Building>().Rows(request),
        irantourism_minigames = Get<Tourism>().Rows(request),
    };
}
