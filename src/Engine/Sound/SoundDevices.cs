using SDL;
using static SDL.SDL3;

namespace Brelta.Engine;

/// <summary>Opens and closes the speaker and the microphone. Each does so on a thread of its own, and SDL wants them in turn.</summary>
static unsafe class SoundDevices
{
    static readonly Lock turn = new();

    /// <summary>Null when there is no such device. The stream is paused.</summary>
    public static SDL_AudioStream* Open(SDL_AudioDeviceID device, int channels, int rate, delegate* unmanaged[Cdecl]<nint, SDL_AudioStream*, int, int, void> serve, nint owner)
    {
        lock (turn)
        {
            if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
                return null;
            var spec = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = channels, freq = rate };
            var opened = SDL_OpenAudioDeviceStream(device, &spec, serve, owner);
            if (opened is null)
                SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
            return opened;
        }
    }

    public static void Close(SDL_AudioStream* stream)
    {
        lock (turn)
        {
            SDL_DestroyAudioStream(stream);
            SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        }
    }
}
