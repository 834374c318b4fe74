using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Brelta.Engine;

/// <summary>
/// The sound device. It is open only while there is something to hear, so that a quiet game runs no sound thread, and it
/// is opened and closed away from the main thread, since a system may take its time. Without a device nothing happens.
/// </summary>
sealed unsafe class Speaker : IDisposable
{
    const int SilentSecondsBeforeClosing = 3;
    const int SecondsBetweenTries = 60;

    readonly Lock turn = new();
    readonly float[] buffer = new float[4096];
    readonly GCHandle self;
    SDL_AudioStream* stream;
    long nextTry;
    int silent;
    Task work = Task.CompletedTask;
    volatile bool busy;
    bool disposed;

    public Speaker() => self = GCHandle.Alloc(this);

    public Mixer Mixer { get; } = new();

    /// <summary>Opens the device when it is closed. The places of all sounds have then to be set anew, because nobody moved them.</summary>
    public void Wake(Action placeSounds)
    {
        lock (turn)
        {
            if (stream is not null || busy || disposed || Environment.TickCount64 < nextTry)
                return;
            busy = true;
            placeSounds();
            work = Task.Run(Open);
        }
    }

    /// <summary>A sound was stopped, or its time has passed, while the speaker may still be opening.</summary>
    public void Release(Playback playback, bool hasEnded)
    {
        lock (turn)
        {
            if (stream is not null || busy)
                Mixer.Release(playback, hasEnded);
            else
                Mixer.Remove(playback);
        }
    }

    void Open()
    {
        var opened = SoundDevices.Open(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, channels: 2, Synth.Rate, &Fill, GCHandle.ToIntPtr(self));
        lock (turn)
        {
            stream = opened;
            busy = false;
            silent = 0;
            if (stream is not null)
            {
                SDL_ResumeAudioStreamDevice(stream);
                return;
            }

            nextTry = Environment.TickCount64 + SecondsBetweenTries * 1000;
            Mixer.RemoveReleased();
        }
    }

    void CloseIfSilent()
    {
        lock (turn)
        {
            busy = false;
            silent = 0;
            if (stream is not null && Mixer.IsSilent)
                Close();
        }
    }

    void Close()
    {
        SoundDevices.Close(stream);
        stream = null;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Fill(nint speaker, SDL_AudioStream* stream, int bytes, int total) => ((Speaker)GCHandle.FromIntPtr(speaker).Target!).Fill(stream, bytes / sizeof(float));

    void Fill(SDL_AudioStream* stream, int samples)
    {
        while (samples > 0)
        {
            var part = buffer.AsSpan(0, Math.Min(samples, buffer.Length));
            silent = Mixer.Mix(part) ? 0 : silent + part.Length / 2;
            fixed (float* data = part)
                SDL_PutAudioStreamData(stream, (nint)data, part.Length * sizeof(float));
            samples -= part.Length;
        }

        // A stream can't be closed from its own thread.
        if (silent > SilentSecondsBeforeClosing * Synth.Rate && !busy)
        {
            busy = true;
            work = Task.Run(CloseIfSilent);
        }
    }

    public void Dispose()
    {
        lock (turn)
            disposed = true;
        // What was begun on the device must end before the rest of SDL does.
        work.Wait();
        lock (turn)
        {
            if (stream is not null)
                Close();
        }

        self.Free();
    }
}
