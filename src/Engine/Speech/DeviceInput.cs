using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Brelta.Engine;

/// <summary>The system's microphone. It is opened and closed away from the main thread, in the order in which that was asked for.</summary>
sealed unsafe class DeviceInput : ISoundInput, IDisposable
{
    readonly float[] buffer = new float[Opus.FrameSamples];
    Task work = Task.CompletedTask;
    GCHandle self;
    SDL_AudioStream* stream;
    Action<ReadOnlySpan<float>>? listener;

    public Task<bool> Open(Action<ReadOnlySpan<float>> hear)
    {
        var opening = work.ContinueWith(_ => OpenDevice(hear), TaskScheduler.Default);
        work = opening;
        return opening;
    }

    public void Close() => work = work.ContinueWith(_ => CloseDevice(), TaskScheduler.Default);

    bool OpenDevice(Action<ReadOnlySpan<float>> hear)
    {
        CloseDevice();
        listener = hear;
        self = GCHandle.Alloc(this);
        stream = SoundDevices.Open(SDL_AUDIO_DEVICE_DEFAULT_RECORDING, channels: 1, Opus.Rate, &Drain, GCHandle.ToIntPtr(self));
        return stream is not null && SDL_ResumeAudioStreamDevice(stream);
    }

    void CloseDevice()
    {
        if (stream is not null)
            SoundDevices.Close(stream);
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
                listener!(buffer.AsSpan(0, bytes / sizeof(float)));
        }
    }

    public void Dispose()
    {
        work.Wait();
        CloseDevice();
    }
}
