/*
 * Lets SDL pull sound out of a mixer. open starts SDL's audio system and a stream, and from then
 * on SDL calls fill on a thread of its own when it wants more. Each call also notes the time, by
 * which isDead recognises a device that has stopped asking. Dispose has to end it, since the
 * handle in _self keeps the object alive until then.
 */
using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Velmora.Engine;

/// <summary>Plays a mixer on the machine's sound device.</summary>
public sealed unsafe class AudioOutput : IDisposable
{
    private const int chunk = 512 * Mixer.channels;
    private const double patience = 2;

    private readonly Mixer _mixer;
    /// <summary>
    /// Not readonly: Free empties it in place, by which Dispose recognises a second call.
    /// </summary>
    private GCHandle _self;
    private SDL_AudioStream* _stream;
    /// <summary>
    /// Begins at now, so that a new output isn't dead before the first request.
    /// </summary>
    private long _askedAt = Stopwatch.GetTimestamp();

    private AudioOutput(Mixer mixer)
    {
        _mixer = mixer;
        _self = GCHandle.Alloc(this);
    }

    /// <summary>
    /// Whether nobody hears it any more, as after the end of the system's sound server: no
    /// device is left, or it has asked for nothing for two seconds.
    /// </summary>
    public bool isDead => Stopwatch.GetElapsedTime(Volatile.Read(ref _askedAt)).TotalSeconds > patience || countDevices() == 0;

    /// <summary>Begins to play; null where there is no sound device, and the reason.</summary>
    public static AudioOutput? open(Mixer mixer, out string fault)
    {
        fault = "";
        if (SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
        {
            var output = new AudioOutput(mixer);
            if (output.start())
                return output;
            // Read before Dispose, whose calls to SDL may change the error.
            fault = SDL_GetError() ?? "";
            output.Dispose();
            return null;
        }
        fault = DesktopLibraries.haveSound ? SDL_GetError() ?? "" : "this system lacks libpulse.so.0";
        return null;
    }

    public void Dispose()
    {
        if (!_self.IsAllocated)
            return;
        // The stream goes first, so that fill can't run with a freed handle.
        SDL_DestroyAudioStream(_stream);
        _self.Free();
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    private static int countDevices()
    {
        int count;
        SDL_free(SDL_GetAudioPlaybackDevices(&count));
        return count;
    }

    private bool start()
    {
        var spec = new SDL_AudioSpec { format = SDL_AudioFormat.SDL_AUDIO_F32LE, channels = Mixer.channels, freq = Mixer.sampleRate };
        _stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &spec, &fill, GCHandle.ToIntPtr(_self));
        // The stream opens paused and must be set going.
        return _stream != null && SDL_ResumeAudioStreamDevice(_stream);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void fill(nint self, SDL_AudioStream* stream, int wantedBytes, int totalBytes)
    {
        var output = (AudioOutput)GCHandle.FromIntPtr(self).Target!;
        Volatile.Write(ref output._askedAt, Stopwatch.GetTimestamp());
        var samples = stackalloc float[chunk];
        // Mixes whole chunks: when one and a half are wanted, two go in, and the stream keeps the
        // rest for later.
        for (var left = wantedBytes / sizeof(float); left > 0; left -= chunk)
        {
            output._mixer.mix(new Span<float>(samples, chunk));
            SDL_PutAudioStreamData(stream, (nint)samples, chunk * sizeof(float));
        }
    }
}
