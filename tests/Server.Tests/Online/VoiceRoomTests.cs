/*
 * Checks who may enter the voice room of a match and what is passed on there. The constructor
 * seats two players in one match, and xUnit builds the class anew for each test, so nothing
 * carries over. A player asks for a pass with PassOf, Enter presents it in a Join packet, and Say
 * sends sound, all handed straight to VoiceRooms with a Caller that records the replies. The last
 * two tests go through a real network port instead.
 */
using System.Net;
using System.Net.Sockets;
using Brelta.Rules;
using static Brelta.Rules.VoicePacket;

namespace Brelta.Server.Tests;

public sealed class VoiceRoomTests : IDisposable
{
    sealed class Caller : IVoiceEnd
    {
        public List<VoicePacket> Got { get; } = [];

        public bool IsClosed { get; private set; }

        public List<VoicePacket> Sounds => Got.FindAll(packet => packet.Kind == Kinds.Sound);

        public void Send(VoicePacket packet) => Got.Add(packet);

        public void Close() => IsClosed = true;
    }

    readonly World world = new();
    readonly BareClient sara, kian;
    readonly LiveMatch match;

    public VoiceRoomTests()
    {
        sara = world.NewClient();
        kian = world.NewClient();
        match = world.Do(server => server.Get<Matches>().Create(GameMode.Online4Player, [[sara.UserId, kian.UserId]]));
        sara.Ask("match_join", new { match_id = match.Id });
        kian.Ask("match_join", new { match_id = match.Id });
    }

    VoiceRooms Rooms => world.Server.Get<VoiceRooms>();

    public void Dispose() => world.Dispose();

    string? PassOf(BareClient player) => (string?)player.Call("get_voice_pass", new { match_id = match.Id })["pass"];

    /// <summary>
    /// Arrive has to introduce the caller before its first packet is received. A refused caller is
    /// returned as well, so the test must look at Got to learn the outcome.
    /// </summary>
    Caller Enter(string? pass)
    {
        var caller = new Caller();
        Rooms.Arrive(caller);
        Rooms.Receive(caller, Of(Kinds.Join, text: pass!).Write());
        return caller;
    }

    /// <summary>
    /// Actor 999 is a false claim that the server has to replace, while the number 7 must reach the
    /// listener unchanged.
    /// </summary>
    void Say(Caller caller, int size = 60) => Rooms.Receive(caller, new VoicePacket(Kinds.Sound, Actor: 999, 7, new byte[size]).Write());

    [Fact]
    public void OnlyASeatGetsAPassAndItOpensOnceAndSoon()
    {
        Assert.Null(PassOf(world.NewClient()));
        var used = PassOf(sara);
        // Taken now but presented after the wait below, by which time it has run out.
        var stale = PassOf(kian);
        var inside = Enter(used);
        // A pass that was already used, a user id and a piece of a login token: none of them opens
        // the room.
        List<Caller> outside = [Enter(used), Enter(kian.UserId), Enter(kian.Session.AuthToken[..200])];
        world.Play(31);
        outside.Add(Enter(stale));

        Say(inside);
        outside.ForEach(caller => Say(caller));
        // The Joined reply is still the single packet, so nobody outside was heard and the speaker
        // gets no echo. The refused ones likewise get one Refused and no answer to their sound.
        Assert.Equal(Kinds.Joined, Assert.Single(inside.Got).Kind);
        Assert.All(outside, caller => Assert.Equal(Kinds.Refused, Assert.Single(caller.Got).Kind));
        Assert.False(inside.IsClosed);
        Assert.True(outside[0].IsClosed);
    }

    [Fact]
    public void SoundIsStampedAndLimitedInSizeAndRate()
    {
        var talker = Enter(PassOf(sara));
        var listener = Enter(PassOf(kian));
        Say(talker, size: MaxBytes);
        Assert.Empty(listener.Sounds);
        // No world time is played between the packets, so the limit on the rate lets just 10 to 25
        // of the thousand through.
        for (var packet = 0; packet < 1000; packet++)
            Say(talker);

        // The listener came second and is still told who was there before. This packet ties the
        // actor number to a user id, and each sound must bear that number.
        var named = listener.Got.Single(packet => packet.Kind == Kinds.Entered);
        Assert.Equal(sara.UserId, named.Text);
        Assert.InRange(listener.Sounds.Count, 10, 25);
        Assert.All(listener.Sounds, sound => Assert.Equal((named.Actor, 7), (sound.Actor, (int)sound.Number)));
    }

    [Fact]
    public void ASecondLineTakesTheFirstOnesPlaceAndWhoLeavesTheMatchLeavesTheRoom()
    {
        var talker = Enter(PassOf(sara));
        var first = Enter(PassOf(kian));
        var second = Enter(PassOf(kian));
        Say(talker);
        kian.Tell("match_data_send", new { match_id = match.Id, op_code = $"{OpCodes.PlayerLeft}", data = Convert.ToBase64String("{}"u8) });
        world.Play(0.1);
        Say(talker);
        Assert.Empty(first.Sounds);
        // Of the two sounds, the second line heard the one from before the player left the match.
        // The first line heard neither, as the second had already taken its place.
        Assert.Single(second.Sounds);
        Assert.True(first.IsClosed);
        Assert.True(second.IsClosed);
        Assert.Null(PassOf(kian));
    }

    [Fact]
    public async Task RubbishAtTheRealDoorLeavesTheTerminalQuiet()
    {
        var folder = Directory.CreateTempSubdirectory("voice-");
        var before = Console.Out;
        var terminal = new StringWriter();
        Console.SetOut(TextWriter.Synchronized(terminal));
        try
        {
            // Port 0 lets the system choose a free one. The server is disposed at the end of the
            // try block, before the finally block deletes its folder.
            using var server = await RunningServer.TryStart(folder.FullName, new IPEndPoint(IPAddress.Loopback, 0), terminal.WriteLine);
            using var guest = new UdpClient();
            // Not connected, or it would hear that nobody listens in the moment in which the port changes hands.
            var door = new IPEndPoint(IPAddress.Loopback, await server!.Do(running => running.Settings.VoicePort));
            // Fifty packets with pauses give the server about half a second to receive some of
            // them before it stops.
            for (var sent = 0; sent < 50; sent++)
            {
                guest.Send([255, 255, 255], door);
                await Task.Delay(10);
            }
        }
        finally
        {
            Console.SetOut(before);
            folder.Delete(recursive: true);
        }

        Assert.Equal("", terminal.ToString());
    }

    [Fact]
    public void AToneCrossesTheRealDoor() => Assert.InRange(VoiceTrial.MeasureDelay(), 40, 5000);
}
