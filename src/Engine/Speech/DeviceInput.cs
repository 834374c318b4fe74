using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Brelta.Engine;

/// <summary>
/// The system's microphone. It is opened and closed away from the main thread, in the order in which that was asked for,
/// and counts as open once it sends something: one that was plugged out and in may open and stay dead.
/// </summary>
sealed unsafe class DeviceInput : ISoundInput, IDisposable
{
    /// <summary>How long the usual device may take to send its first samples. After that it is looked for in the list.</summary>
    const int UsualMilliseconds = 300;

    /// <summary>A wireless headset takes its time.</summary>
    const int MaxMilliseconds = 2000;

    readonly float[] buffer = new float[Opus.FrameSamples];
    Task work = Task.CompletedTask;
    GCHandle self;
    SDL_AudioStream* stream;

    /// <summary>What was asked for last.</summary>
    Recording? latest;

    /// <summary>What the open device records for.</summary>
    Recording? served;

    sealed class Recording(Action<ReadOnlySpan<float>> hear)
    {
        long lastHeard;

        /// <summary>Set by the first samples, or when nobody waits for them any more.</summary>
        public ManualResetEventSlim Settled { get; } = new();

        public bool HasStopped => Volatile.Read(ref lastHeard) is > 0 and var last && Environment.TickCount64 - last > MaxMilliseconds;

        public bool IsSending => Environment.TickCount64 - Volatile.Read(ref lastHeard) < UsualMilliseconds;

        public void Take(ReadOnlySpan<float> samples)
        {
            Volatile.Write(ref lastHeard, Environment.TickCount64);
            Settled.Set();
            hear(samples);
        }
    }

    /// <summary>Without any microphone, some systems record what the speaker plays.</summary>
    public bool IsCutOff => latest is { Settled.IsSet: true } recording && (recording.HasStopped || ListDevices().Length == 0);

    public Task<bool> Open(Action<ReadOnlySpan<float>> hear)
    {
        var recording = latest = new Recording(hear);
        var opening = work.ContinueWith(_ => OpenDevice(recording), TaskScheduler.Default);
        work = opening;
        return opening;
    }

    public void Close()
    {
        latest?.Settled.Set();
        latest = null;
        work = work.ContinueWith(_ => CloseDevice(), TaskScheduler.Default);
    }

    bool OpenDevice(Recording recording)
    {
        CloseDevice();
        self = GCHandle.Alloc(this);
        served = recording;
        if (Sends(SDL_AUDIO_DEVICE_DEFAULT_RECORDING, UsualMilliseconds))
            return true;
        // Plugged in again, the same microphone is another device, while the default may still be the one that is gone.
        var name = SDL_GetAudioDeviceName(SDL_AUDIO_DEVICE_DEFAULT_RECORDING);
        return ListDevices().Any(device => SDL_GetAudioDeviceName(device) == name && Sends(device, MaxMilliseconds));
    }

    bool Sends(SDL_AudioDeviceID device, int patience)
    {
        var silent = stream;
        stream = SoundDevices.Open(device, channels: 1, Opus.Rate, &Drain, GCHandle.ToIntPtr(self));
        // Only now, or the list of devices would begin anew.
        Close(silent);
        return stream is not null && SDL_ResumeAudioStreamDevice(stream) && served!.Settled.Wait(patience);
    }

    static SDL_AudioDeviceID[] ListDevices()
    {
        using var devices = SDL_GetAudioRecordingDevices();
        return devices is null ? [] : [.. Enumerable.Range(0, devices.Count).Select(at => devices[at])];
    }

    /// <summary>With PulseAudio, one that sends nothing closes only when another device stirs: without the speaker it would hang for ever.</summary>
    void Close(SDL_AudioStream* opened)
    {
        if (opened is null)
            return;
        var speaker = served!.IsSending ? null : SoundDevices.Open(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, channels: 1, Opus.Rate, null, 0);
        SoundDevices.Close(opened);
        if (speaker is not null)
            SoundDevices.Close(speaker);
    }

    void CloseDevice()
    {
        Close(stream);
        stream = null;
        if (self.IsAllocated)
            self.Free();
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Drain(nint input, SDL_AudioStream* stream, int bytes, int total) => ((DeviceInput)GCHandle.FromIntPtr(input).Target!).Drain(stream);

    void Drain(SDL_AudioStream* recorded)
    {
        fixed (float* data = buffer)
        {
            while (SDL_GetAudioStreamData(recorded, (nint)data, buffer.Length * sizeof(float)) is > 0 and var bytes)
                served!.Take(buffer.AsSpan(0, bytes / sizeof(float)));
        }
    }

    public void Dispose()
    {
        Close();
        work.Wait();
    }
}
