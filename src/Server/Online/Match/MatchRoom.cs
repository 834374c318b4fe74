using System.Text;
using System.Text.Json.Serialization;

namespace Brelta.Server;

/// <summary>Ties one <see cref="LiveMatch"/> to the server: to its people's sockets and accounts, and to the timers.</summary>
public sealed class MatchRoom : IMatchHost
{
    /// <summary>So long a match that has ended still answers those who look at its standings.</summary>
    const int LingerMinutes = 10;

    /// <summary>The games read the rest.</summary>
    [JsonUnmappedMemberHandling(JsonUnmappedMemberHandling.Skip)]
    sealed record ThrowingItem(int id, [property: NotNegative] int price);

    readonly GameServer server;
    readonly Lineup lineup;
    readonly Dictionary<MatchSeat, PlayerSocket> sockets = [];
    string[] boosted = [];
    ServerTimer? timer;
    bool hasEnded;

    internal MatchRoom(GameServer server, string id, GameMode mode, Lineup lineup)
    {
        this.server = server;
        this.lineup = lineup;
        Match = new LiveMatch(id, mode, lineup.Players, this, server.Random);
        SetTimer();
    }

    public LiveMatch Match { get; }

    /// <summary>As they sat down.</summary>
    public IReadOnlyList<object> PlayerEntries => lineup.Entries;

    /// <summary>One for each person who is there.</summary>
    public IReadOnlyCollection<PlayerSocket> Sockets => sockets.Values;

    DateTimeOffset IMatchHost.Now => server.SteadyNow;

    /// <summary>A second login takes the seat over, and the first gets nothing more.</summary>
    internal void Join(MatchSeat seat, PlayerSocket socket)
    {
        var former = sockets.GetValueOrDefault(seat);
        if (former == socket)
            return;
        sockets[seat] = socket;
        TellPresence(joins: socket, leaves: former);
        Step(() => Match.Join(seat));
    }

    /// <param name="onPurpose">Who is broke and goes on purpose is not coming back. Anybody else says so by a message.</param>
    internal void Part(PlayerSocket socket, bool onPurpose)
    {
        if (SeatAt(socket) is not { } seat)
            return;
        sockets.Remove(seat);
        TellPresence(joins: null, leaves: socket);
        Action<MatchSeat> part = seat.HasLeft || (onPurpose && seat.IsBroke) ? Match.Leave : Match.Disconnect;
        Step(() => part(seat));
    }

    /// <summary>Takes somebody out of the match who begins another.</summary>
    internal void Dismiss(MatchSeat seat)
    {
        if (sockets.Remove(seat, out var socket))
            TellPresence(joins: null, leaves: socket);
        Step(() => Match.Leave(seat));
    }

    internal void Receive(PlayerSocket socket, long opCode, Fields request)
    {
        if (SeatAt(socket) is { } seat)
            Step(() => Match.Receive(seat, opCode, request));
    }

    MatchSeat? SeatAt(PlayerSocket socket) => sockets.FirstOrDefault(pair => pair.Value == socket).Key;

    void TellPresence(PlayerSocket? joins, PlayerSocket? leaves)
    {
        foreach (var socket in Sockets)
            socket.Send("match_presence_event", new { match_id = Match.Id, joins = Listed(joins), leaves = Listed(leaves) });

        static object[]? Listed(PlayerSocket? socket) => socket is null ? null : [socket.Presence()];
    }

    void Step(Action step)
    {
        // The match itself is not rolled back, so it must not lose its timer with a step that fails.
        server.OnRollback(SetTimer);
        step();
        if (Match.Phase == MatchPhase.Over && !hasEnded)
        {
            hasEnded = true;
            server.OnRollback(() => hasEnded = false);
            server.Announce(new MatchEnded(Match));
        }

        if (hasEnded && sockets.Count == 0)
            server.Get<Matches>().Remove(this);
        SetTimer();
    }

    void SetTimer()
    {
        if (timer is { IsPending: true } && timer.Due == Match.NextDue)
            return;
        timer?.Cancel();
        timer = Match.NextDue is { } due
            ? server.AtSteady(due, () => Step(Match.RunDue))
            : server.AtSteady(server.SteadyNow.AddMinutes(LingerMinutes), () => server.Get<Matches>().Remove(this));
    }

    void IMatchHost.Send(IEnumerable<MatchSeat> receivers, long opCode, string json, MatchSeat? sender)
    {
        var frame = ServerJson.Write(new
        {
            match_id = Match.Id,
            presence = sender is null ? null : sockets.GetValueOrDefault(sender)?.Presence(),
            op_code = opCode == 0 ? null : $"{opCode}",
            data = Convert.ToBase64String(Encoding.UTF8.GetBytes(json)),
            reliable = true,
        });
        foreach (var seat in receivers.Where(seat => !seat.HasLeft))
            sockets.GetValueOrDefault(seat)?.Send("match_data", frame);
    }

    void IMatchHost.OnRollback(Action undo) => server.OnRollback(undo);

    void IMatchHost.Tell(object happening) => server.Announce(happening);

    IReadOnlyList<object>? IMatchHost.Admit()
    {
        if (!server.Get<EntryFees>().TryTake(Match))
            return null;
        lineup.Refresh(server.Accounts);
        boosted = [.. Match.Seats.Where(seat => !seat.IsBot && server.Accounts[seat.UserId].HasBooster).Select(seat => seat.UserId)];
        return PlayerEntries;
    }

    PlayerRecord IMatchHost.Charge(MatchSeat seat, string reason, Goods cost)
    {
        var account = server.Accounts[seat.UserId];
        account.Book(reason, cost);
        return account.Player;
    }

    int IMatchHost.PriceOfThrowingItem(int id) =>
        Array.Find(server.Content.Read<ThrowingItem[]>("throwing-items"), item => item.id == id)?.price ?? throw new Refusal(Refusal.InvalidRequest);

    JsonObject IMatchHost.Reward(MatchSeat seat)
    {
        if (!seat.IsStillIn)
            return MatchRewards.UnpaidRow(lineup.Players[seat.Index], Match.Mode, seat.Rank);
        server.OnRollback(() => seat.Result = null);
        return server.Get<MatchRewards>().Book(server.Accounts[seat.UserId], Match.Id, Match.Mode, seat.Rank, seat.Wallet.Money, boosted.Contains(seat.UserId));
    }
}
