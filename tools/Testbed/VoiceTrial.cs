using System.Diagnostics;
using System.Net;
using Brelta.Client;
using Brelta.Rules;

namespace Brelta.Testbed;

/// <summary>Two players in one voice room of a real server, over this machine's UDP and on the system's clock.</summary>
public static class VoiceTrial
{
    const double Step = 0.005;
    const int Patience = 20;

    /// <summary>One of two on the same thread.</summary>
    sealed class Game : HeadlessHost
    {
        public override void Dispose()
        {
            TakeThread();
            base.Dispose();
        }
    }

    /// <summary>Milliseconds from the first sample of a tone in one microphone to its first in the other's mixer.</summary>
    public static double MeasureDelay()
    {
        var folder = Directory.CreateTempSubdirectory("voice-");
        try
        {
            using var server = Task.Run(() => RunningServer.TryStart(folder.FullName, new IPEndPoint(IPAddress.Loopback, 0), Console.Error.WriteLine)).Result!;
            var (port, passes) = server.Do(SeatTwo).Result;
            using var talker = new Game();
            using var mouth = Enter(port, passes[0]);
            using var listener = new Game();
            using var ear = Enter(port, passes[1]);
            var isLinked = false;
            ear.SpeakerLinked += (_, _, _) => isLinked = true;
            for (var time = Stopwatch.StartNew(); !isLinked || mouth.State != VoiceClientState.Joined; Thread.Sleep(5))
            {
                if (time.Elapsed.TotalSeconds > Patience)
                    throw new TimeoutException("The two did not meet in the voice room.");
                talker.PlayFrame();
                listener.PlayFrame();
            }

            mouth.Recorder.Start();
            return Talk(talker, listener);
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }

    static (int Port, string[] Passes) SeatTwo(GameServer server)
    {
        string[] people = [server.Accounts.Create().Id, server.Accounts.Create().Id];
        var match = server.Get<Matches>().Create(GameMode.Online4Player, [people]);
        return (server.Settings.VoicePort, [.. people.Select(id => server.Get<VoiceRooms>().GivePass(id, match.Id))]);
    }

    static VoiceClient Enter(int port, string pass)
    {
        var client = new VoiceClient();
        client.Connected += () => Host.Run(() => client.Join(() => Task.FromResult<string?>(pass)));
        client.Connect(new VoiceAppSettings { Server = "127.0.0.1", Port = port });
        return client;
    }

    /// <summary>No frame is played meanwhile: sound needs no main thread.</summary>
    static double Talk(HeadlessHost talker, HeadlessHost listener)
    {
        const int QuietSteps = 100;
        var tone = new TestTone();
        var time = Stopwatch.StartNew();
        for (var step = 0; step * Step < Patience; step++)
        {
            // A microphone hands a moment over when it has passed.
            while (time.Elapsed.TotalSeconds < (step + 1) * Step)
                Thread.Sleep(1);
            talker.Microphone.Feed(step < QuietSteps ? new float[(int)(Step * Opus.Rate)] : tone.Next(Step));
            if (TestTone.Loudness(listener.Listen(Step)) > TestTone.Audible)
                return 1000 * (time.Elapsed.TotalSeconds - QuietSteps * Step);
        }

        throw new TimeoutException("The tone was not heard.");
    }
}
