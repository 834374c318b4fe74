namespace Brelta.Server;

/// <summary>What the players of a match may ask and note about it beside its messages. None of it changes the match.</summary>
sealed class MatchCalls : Feature
{
    sealed class Notes
    {
        public readonly Dictionary<string, int> playerStates = [];
        public string state = "";
    }

    readonly Dictionary<string, Notes> notes = [];

    [On]
    void Forget(MatchEnded ended) => notes.Remove(ended.Match.Id);

    MatchRoom RoomOf(Request request) =>
        Get<Matches>().Find(request.Text("match_id")) is { Match.Phase: not MatchPhase.Over } room && room.Match.SeatOf(request.UserId) is not null
            ? room
            : throw new Refusal("MATCH_NOT_FOUND");

    Notes NotesOf(Request request)
    {
        var id = RoomOf(request).Match.Id;
        return notes.GetValueOrDefault(id) ?? (notes[id] = new Notes());
    }

    [Call("list_match_presences")]
    object Presences(Request request) => new { user_ids = RoomOf(request).Sockets.Select(socket => socket.UserId) };

    [Call("setmatchplayerstate")]
    void SetPlayerState(Request request) => NotesOf(request).playerStates[request.UserId] = request.Int("state");

    [Call("getmatchplayerstates")]
    object PlayerStates(Request request) => new { order = RoomOf(request).Match.Seats.Select(seat => seat.UserId), states = NotesOf(request).playerStates };

    [Call("set_match_state")]
    void SetState(Request request) => NotesOf(request).state = request.Text("state");

    [Call("get_match_state")]
    object State(Request request) => new { success = true, NotesOf(request).state };

    /// <summary>Devices tidy up after a match has ended, when there is nothing left to clear.</summary>
    [Call("clear_match_state")]
    void ClearState(Request request)
    {
        if (notes.ContainsKey(request.Text("match_id")))
            NotesOf(request).state = "";
    }
}
