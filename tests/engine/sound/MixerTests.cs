using Velmora.Engine;
using Xunit;

namespace Velmora.Tests.Engine.Sound;

[Collection(nameof(Alone))]
public sealed class MixerTests : IDisposable
{
    private readonly World _world = new();
    private readonly Mixer _mixer = new();

    public void Dispose() => _world.Dispose();

    [Fact]
    public void music_repeats_without_a_seam()
    {
        var clip = load("Music/level");
        using var stream = new StreamedSamples(open("Music/level"));
        var whole = stream.readAll();
        _mixer.add(new Voice(clip, true, Task.FromResult<SampleStream?>(new StreamedSamples(open("Music/level")))));

        var played = mix(clip.frames + 5000);

        Assert.Equal(clip.frames * 2, whole.Length);
        Assert.Equal(whole, played[..whole.Length]);
        Assert.Equal(whole[..10000], played[whole.Length..]);
    }

    [Fact]
    public void what_is_stopped_fades_within_ten_milliseconds_and_not_at_once()
    {
        var voice = steady(1);
        _mixer.add(voice);
        Assert.All(mix(100), x => Assert.Equal(1, x));
        voice.isStopped = true;

        var end = mix(500);

        for (var i = 2; i < end.Length; i++)
            Assert.InRange(end[i - 2] - end[i], 0, 0.003f);
        Assert.Equal(0, end[^1]);
        mix(1);
        Assert.True(voice.isOver);
    }

    [Fact]
    public void music_sinks_to_a_third_under_a_jingle_and_returns()
    {
        _mixer.add(steady(1, loops: true));
        Assert.Equal(1, mix(441)[^1]);
        var jingle = new Voice(load("Sounds/jingles/level_start"), false, Task.FromResult<SampleStream?>(new DecodedSamples(new float[Mixer.sampleRate * 2])));
        _mixer.add(jingle);
        for (var i = 0; i < 50; i++)
            mix(441);
        Assert.Equal(1 / 3f, mix(441)[^1], 3);
        for (var i = 0; i < 150; i++)
            mix(441);
        Assert.Equal(1, mix(441)[^1], 3);
    }

    [Fact]
    public void a_sound_device_plays_by_itself()
    {
        SDL.SDL3.SDL_SetHint(SDL.SDL3.SDL_HINT_AUDIO_DRIVER, "dummy"u8);
        var voice = steady(0.05f);
        _mixer.add(voice);
        using (var output = AudioOutput.open(_mixer))
        {
            Assert.NotNull(output);
            Assert.True(SpinWait.SpinUntil(() => voice.isOver, TimeSpan.FromSeconds(20)));
        }
    }

    private static Voice steady(float seconds, bool loops = false)
    {
        var samples = new float[(int)(seconds * Mixer.sampleRate) * 2];
        Array.Fill(samples, 1);
        return new Voice(load("Sounds/effects/gem_select"), loops, Task.FromResult<SampleStream?>(new DecodedSamples(samples)));
    }

    private static SoundClip load(string path) => Resources.load<SoundClip>(path)!;

    private static FileStream open(string path) => File.OpenRead(Path.Combine(AssetFolder.find().assets, path + ".ogg"));

    private float[] mix(long frames)
    {
        var output = new float[frames * 2];
        for (var i = 0; i < output.Length; i += 1024)
            _mixer.mix(output.AsSpan(i, Math.Min(1024, output.Length - i)));
        return output;
    }
}
