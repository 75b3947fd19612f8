using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Velmora.Engine;

/// <summary>Plays a mixer on the machine's sound device.</summary>
public sealed unsafe class AudioOutput : IDisposable
{
    private const int chunk = 512 * Mixer.channels;

    private readonly GCHandle _mixer;
    private SDL_AudioStream* _stream;

    private AudioOutput(GCHandle mixer, SDL_AudioStream* stream)
    {
        _mixer = mixer;
        _stream = stream;
    }

    /// <summary>Begins to play; null, and a line in the log, where there is no sound device.</summary>
    public static AudioOutput? open(Mixer mixer)
    {
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
            return fail();
        var handle = GCHandle.Alloc(mixer);
        var spec = new SDL_AudioSpec { format = SDL_AudioFormat.SDL_AUDIO_F32LE, channels = Mixer.channels, freq = Mixer.sampleRate };
        var stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &spec, &fill, GCHandle.ToIntPtr(handle));
        if (stream != null)
        {
            SDL_ResumeAudioStreamDevice(stream);
            return new AudioOutput(handle, stream);
        }
        handle.Free();
        var output = fail();
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        return output;
    }

    public void Dispose()
    {
        if (_stream == null)
            return;
        SDL_DestroyAudioStream(_stream);
        _stream = null;
        _mixer.Free();
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    private static AudioOutput? fail()
    {
        Log.warning("There is no sound: " + SDL_GetError());
        return null;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void fill(nint mixer, SDL_AudioStream* stream, int wantedBytes, int totalBytes)
    {
        var samples = stackalloc float[chunk];
        for (var left = wantedBytes / sizeof(float); left > 0; left -= chunk)
        {
            ((Mixer)GCHandle.FromIntPtr(mixer).Target!).mix(new Span<float>(samples, chunk));
            SDL_PutAudioStreamData(stream, (nint)samples, chunk * sizeof(float));
        }
    }
}
