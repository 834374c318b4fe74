/*
 * Lets players of a match talk by handing sound packets between their lines. GivePass issues a
 * code to somebody with a seat, Arrive registers a line as a guest, and Receive takes the code to
 * Join, which puts the guest into the match's room. From then on its sound goes to the others
 * there, until Depart or ShowOut ends it. Rooms hold only guests with a pass, and exist only while
 * somebody is in them.
 */
using System.Security.Cryptography;
using System.Text;
using static Brelta.Rules.VoicePacket;

namespace Brelta.Server;

/// <summary>A room for each match, in which its people hear each other. Sound is only handed on, never unpacked or kept.</summary>
public sealed class VoiceRooms : Feature
{
    const int PassSeconds = 30;
    const int SecondsToJoin = 15;

    readonly Dictionary<IVoiceEnd, VoiceGuest> guests = [];
    readonly Dictionary<string, List<VoiceGuest>> rooms = [];
    readonly List<VoicePass> passes = [];
    long passesGiven;
    /// <summary>
    /// Counted across all rooms, not for each match.
    /// </summary>
    ushort lastActor;

    /// <summary>An operator who names another voice server in the content keeps it.</summary>
    [On]
    void Announce(GameInfoAsked asked)
    {
        if (Server.Settings.VoicePort > 0 && asked.Info["photon_server"] is null)
        {
            asked.Info["photon_server"] = asked.Via.Address.IdnHost;
            asked.Info["photon_port"] = Server.Settings.VoicePort;
        }
    }

    [Call("get_voice_pass")]
    object AskForPass(Request request) => new { success = true, pass = GivePass(request.UserId, request.Text("match_id")) };

    public string GivePass(string userId, string matchId)
    {
        // Both refusals come before the code is made, so a refused request leaves an earlier pass
        // valid.
        if (!Get<GameConfiguration>().Switches.voice_chat_available)
            throw new Refusal("VOICE_CHAT_DISABLED");
        if (!HasSeat(userId, matchId))
            throw new Refusal("NOT_IN_MATCH");
        // Not drawn from the server's chance, so that talking changes no die of a seeded match.
        var code = Convert.ToHexString(HMACSHA256.HashData(Server.Settings.SigningKey, Encoding.UTF8.GetBytes($"voice {userId} {matchId} {Now.UtcTicks} {++passesGiven}")));
        // Leaves a user one pass at most, the latest, and clears out expired ones of others.
        passes.RemoveAll(pass => pass.UserId == userId || pass.GoodUntil < SteadyNow);
        passes.Add(new VoicePass(code, userId, matchId, SteadyNow.AddSeconds(PassSeconds)));
        return code;
    }

    /// <summary>
    /// False for an unknown match, too. Asked when the pass is given and again when it is used, as
    /// the player may have left between.
    /// </summary>
    bool HasSeat(string userId, string matchId) => Get<Matches>().Find(matchId)?.Match.SeatOf(userId) is { IsStillIn: true };

    public void Arrive(IVoiceEnd end)
    {
        var guest = guests[end] = new VoiceGuest(end, SteadyNow);
        Server.Do(() => After(SecondsToJoin, () =>
        {
            // A refused pass leaves this null, so a line may try again until the time is up.
            if (guest.Pass is null)
                ShowOut(guest);
        }));
    }

    public void Receive(IVoiceEnd end, byte[] bytes)
    {
        // Counted before it is read, so malformed packets use up the allowance as well.
        if (!guests.TryGetValue(end, out var guest) || !guest.TryCountPacket(SteadyNow) || Read(bytes) is not { } packet)
            return;
        // The sender's number is overwritten with the one given in Join, whatever the packet
        // claims.
        if (packet.Kind == Kinds.Sound && guest.Pass is not null)
            TellOthers(guest, packet with { Actor = guest.Actor });
        else if (packet.Kind == Kinds.Join && guest.Pass is null)
            Join(guest, packet.Body);
    }

    void Join(VoiceGuest guest, byte[] code)
    {
        var pass = passes.Find(pass => CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(pass.Code), code));
        // Remove stands before the last two checks, so a pass is used up even when it is too late
        // or the seat is gone.
        if (pass is null || !passes.Remove(pass) || pass.GoodUntil < SteadyNow || !HasSeat(pass.UserId, pass.MatchId))
        {
            guest.End.Send(Of(Kinds.Refused));
            return;
        }

        // A game that was killed may still seem to be there.
        ShowOut(pass.MatchId, pass.UserId);
        guest.Pass = pass;
        guest.Actor = ++lastActor;
        guest.End.Send(Of(Kinds.Joined, guest.Actor));
        // Must follow ShowOut, which deletes the room if the user's older line was alone in it.
        rooms.TryAdd(pass.MatchId, []);
        // Runs before the guest is added, so it hears of the others but not of itself.
        foreach (var other in rooms[pass.MatchId])
            guest.End.Send(Of(Kinds.Entered, other.Actor, other.Pass!.UserId));
        rooms[pass.MatchId].Add(guest);
        TellOthers(guest, Of(Kinds.Entered, guest.Actor, pass.UserId));
    }

    public void Depart(IVoiceEnd end)
    {
        // A second call for the same line ends here, as does one for a guest who never joined a
        // room.
        if (!guests.Remove(end, out var guest) || guest.Pass is not { MatchId: var matchId })
            return;
        // Told while the room still exists; TellOthers would throw once it is deleted.
        TellOthers(guest, Of(Kinds.Left, guest.Actor));
        rooms[matchId].Remove(guest);
        if (rooms[matchId].Count == 0)
            rooms.Remove(matchId);
    }

    [On]
    void Dismiss(SeatLeft left) => ShowOut(left.Match.Id, left.Seat.UserId);

    void ShowOut(string matchId, string userId)
    {
        if (rooms.GetValueOrDefault(matchId)?.Find(guest => guest.Pass!.UserId == userId) is { } present)
            ShowOut(present);
    }

    void ShowOut(VoiceGuest guest)
    {
        // Takes the guest out first, so that its room is in order before the line closes.
        Depart(guest.End);
        guest.End.Close();
    }

    void TellOthers(VoiceGuest sender, VoicePacket packet)
    {
        foreach (var other in rooms[sender.Pass!.MatchId].Where(other => other != sender))
            other.End.Send(packet);
    }
}
