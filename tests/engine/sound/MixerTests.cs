/*
 * Checks the mixer by its numbers: voices with known samples are added, mix draws the output, and
 * the result is compared with the input times volume and Mixer.loudness. The output lags by
 * Limiter.delay frames, which mix throws away on its first call so that output and input line up
 * from index 0. Samples are stereo and interleaved, so a frame is two of them and the same channel
 * comes again two places on. Other tests look at how samples are stored, at the limiter alone, and
 * at devices that draw from the mixer themselves.
 */
using Velmora.Engine;
using Xunit;

namespace Velmora.Tests.Engine.Sound;

/// <summary>
/// Tests of one collection do not run beside each other.
/// </summary>
[Collection(nameof(Long))]
public sealed class MixerTests : IDisposable
{
    /// <summary>What the limiter lets pass.</summary>
    private const float quiet = 0.3f;

    private readonly World _world = new();
    private readonly Mixer _mixer = new();
    private bool _hasBegun;

    public void Dispose() => _world.Dispose();

    [Fact]
    public void music_repeats_without_a_seam()
    {
        var clip = load("Music/level");
        var whole = OggFile.decode(open("Music/level"));
        _mixer.add(new Voice(clip, true, Task.FromResult<Samples?>(new WholeSamples(whole))) { volume = 0.4f });

        // Goes 5000 frames past the end of the clip, so the comparison crosses the seam; the index
        // into whole wraps there.
        var played = mix(clip.frames + 5000);

        Assert.Equal(clip.frames * 2, whole.Length);
        for (var i = 0; i < played.Length; i++)
            if (Math.Abs(played[i] - whole[i % whole.Length] / OggFile.fullSwing * 0.4f * Mixer.loudness) > 1e-4f)
                Assert.Fail($"Sample {i} of {whole.Length} is {played[i]}.");
    }

    [Fact]
    public void sounds_from_a_file_are_the_same_and_make_no_garbage()
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        var whole = OggFile.decode(open("Music/level"));
        var stored = StoredSamples.decode(open("Music/level"), Path.Combine(folder, "sounds", "level"));
        Assert.Equal(whole.Length, stored.length);
        long garbage = 0;
        // Twice around, and then a leap to where it would be after a pause.
        foreach (var (from, length) in new[] { (0, whole.Length), (0, whole.Length), (whole.Length / 3, 5000) })
            for (var at = from; at < from + length;)
            {
                // Only the read itself is measured, on this thread; the comparison below may
                // allocate without being counted.
                var before = GC.GetAllocatedBytesForCurrentThread();
                var part = stored.read(at);
                garbage += GC.GetAllocatedBytesForCurrentThread() - before;
                Assert.True(part.SequenceEqual(whole.AsSpan(at, part.Length)));
                // A read gives as much as is ready from this place on, which may be nothing. The
                // loop then yields and asks for the same place again.
                at += part.Length;
                if (part.IsEmpty)
                    Thread.Yield();
            }
        Assert.InRange(garbage, 0, 10000);
        var mapped = MappedSamples.decode(open("Music/level"), Path.Combine(folder, "sounds", "level"));
        Assert.True(mapped.read(0).SequenceEqual(whole));
        Assert.True(mapped.read(5000).SequenceEqual(whole.AsSpan(5000)));
        // Also a game that is killed leaves nothing behind.
        if (OperatingSystem.IsWindows())
            return;
        // Neither reader has been closed, and still the folder and what lies below it must hold no
        // file.
        Assert.Empty(Directory.GetFiles(folder, "*", SearchOption.AllDirectories));
        Directory.Delete(folder, true);
    }

    /// <summary>
    /// Knows its length from the start but gives empty reads until isHere is set. The voice gets it
    /// in a finished task, so the waiting happens in the reads.
    /// </summary>
    private sealed class LateSamples(short[] samples) : Samples
    {
        internal bool isHere;

        public override int length => samples.Length;

        public override ReadOnlySpan<short> read(int from) => isHere ? samples.AsSpan(from) : default;
    }

    [Fact]
    public void music_whose_file_takes_a_moment_then_begins_from_its_start()
    {
        var whole = OggFile.decode(open("Music/level"));
        var late = new LateSamples(whole);
        _mixer.add(new Voice(load("Music/level"), true, Task.FromResult<Samples?>(late)) { volume = 0.4f });
        Assert.All(mix(5000), static x => Assert.Equal(0, x));
        late.isHere = true;
        // The limiter looks ahead.
        mix(Limiter.delay);
        var played = mix(5000);
        for (var i = 0; i < played.Length; i++)
            Assert.Equal(whole[i] / OggFile.fullSwing * 0.4f * Mixer.loudness, played[i], 0.0001f);
        // Guards against a comparison of silence with silence.
        Assert.Contains(played, static x => x != 0);
    }

    [Fact]
    public void a_crowd_is_turned_down_before_it_crackles_and_nothing_else_is()
    {
        // Half of it lies between the samples, where the true peak is.
        var tone = Enumerable.Range(0, Mixer.sampleRate)
            .SelectMany(static i => Enumerable.Repeat(MathF.Sin(MathF.PI * (i / 2f + 0.25f)), 2)).ToArray();
        // The tone's samples are all 0.707 up or down, while the wave between them reaches 1. A
        // limiter that looked at samples alone would let too much through.
        var limiter = new Limiter(0.5f);
        // In every 22050 frames, those from 10001 to 11999 are played at 2 and the rest at 0.4.
        // Only the loud stretch is above the limit of 0.5.
        var heard = tone.Select(static (x, i) => x * (i / 2 % 22050 is > 10000 and < 12000 ? 2 : 0.4f)).ToArray();
        // limit works in place, so the input is copied first.
        var asked = heard.ToArray();
        limiter.limit(heard);

        // Both channels are alike, so one is enough for the peak.
        var (left, peak) = (new TruePeak(), 0f);
        for (var i = 0; i < heard.Length; i += 2)
            peak = Math.Max(peak, left.add(heard[i]));
        Assert.InRange(peak, 0.4f, 0.52f);
        // These are the first 5000 frames, long before the loud stretch. They must come out
        // exactly as they went in, only later by the delay.
        Assert.Equal(asked[..10000], heard[(2 * Limiter.delay)..(10000 + 2 * Limiter.delay)]);
    }

    [Fact]
    public void steady_play_makes_no_garbage()
    {
        var whole = OggFile.decode(open("Music/level"));
        _mixer.add(new Voice(load("Music/level"), true, Task.FromResult<Samples?>(new WholeSamples(whole))) { volume = 0.4f });
        var buffer = new float[1024];
        // The first 500 rounds are not measured, so that what is made once does not count. The
        // next 500 may take about 20 bytes each.
        for (var i = 0; i < 500; i++)
            _mixer.mix(buffer);
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 500; i++)
            _mixer.mix(buffer);
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 10000);
    }

    [Fact]
    public void a_pause_fades_out_and_goes_on_where_it_was()
    {
        _mixer.add(steady(2));
        mix(1000);
        _mixer.isPaused = true;
        var end = mix(Mixer.sampleRate);
        // Compares neighbours in one channel: the level may not rise and may fall by 0.001 a frame
        // at most, so 0.3 needs some 300 frames to fade.
        for (var i = 2; i < end.Length; i++)
            Assert.InRange(end[i - 2] - end[i], -1e-6f, 0.001f);
        Assert.Equal(0, end[^1]);
        // Had the pause used up its second, the voice would end 1000 frames before the last sample
        // looked at below.
        _mixer.isPaused = false;
        // What was silent did not go on: there is still more than a second of it.
        Assert.Equal(quiet, mix(Mixer.sampleRate)[^1], 1e-3f);
    }

    [Fact]
    public void music_that_ran_on_unheard_is_heard_where_it_would_be()
    {
        var whole = OggFile.decode(open("Music/level"));
        var voice = new Voice(load("Music/level"), true, Task.FromResult<Samples?>(new WholeSamples(whole))) { volume = 0.4f };
        _mixer.add(voice);
        // The 20 are seconds: the music goes on at sample 20 * sampleRate * 2, without anything
        // being mixed for them.
        _mixer.skip(20);
        var played = mix(5000);
        for (var i = 1000; i < 5000; i++)
            Assert.Equal(whole[20 * Mixer.sampleRate * 2 + i] / OggFile.fullSwing * 0.4f * Mixer.loudness, played[i], 0.0001f);
    }

    [Fact]
    public void what_is_stopped_fades_within_ten_milliseconds_and_not_at_once()
    {
        var voice = steady(1);
        _mixer.add(voice);
        Assert.All(mix(100), x => Assert.Equal(quiet, x, 1e-3f));
        voice.isStopped = true;

        var end = mix(700);

        // At most 0.003 a frame, so the fade from 0.3 takes 100 frames or more and cannot be a
        // cut.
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
        Assert.Equal(quiet, mix(441)[^1], 1e-3f);
        // One second of silence, so that the jingle adds nothing and the output shows the level of
        // the music alone.
        var silence = new WholeSamples(new short[Mixer.sampleRate * 2]);
        var jingle = new Voice(load("Sounds/jingles/level_start"), false, Task.FromResult<Samples?>(silence));
        _mixer.add(jingle);
        // 22050 frames for the music to sink, while the jingle is still running.
        for (var i = 0; i < 50; i++)
            mix(441);
        Assert.Equal(quiet / 3, mix(441)[^1], 1e-3f);
        // Another 66150 frames, enough for the jingle to end and the music to come back.
        for (var i = 0; i < 150; i++)
            mix(441);
        Assert.Equal(quiet, mix(441)[^1], 1e-3f);
    }

    [Fact(DisableParallelization = true)]
    public void a_sound_device_plays_by_itself()
    {
        Hint.set(SDL.SDL3.SDL_HINT_AUDIO_DRIVER, "dummy");
        var voice = steady(0.05f);
        _mixer.add(voice);
        using (var output = AudioOutput.open(_mixer, out _))
        {
            Assert.False(output!.isDead);
            // The test draws nothing itself; the voice can only end because the open output does.
            Assert.True(SpinWait.SpinUntil(() => voice.isOver, TimeSpan.FromSeconds(20)));
        }
    }

    /// <summary>It changes what the whole process hears by, and waits long.</summary>
    [Fact]
    public void sound_returns_after_its_device_has_hung_and_gone() => OwnProcess.run(() =>
    {
        // So slow that it asks for nothing in more than two seconds.
        Hint.set(SDL.SDL3.SDL_HINT_AUDIO_DUMMY_TIMESCALE, "110");
        Hint.set(SDL.SDL3.SDL_HINT_AUDIO_DRIVER, "dummy");
        // Short, but the slow device must not get to its end before it is given up.
        var voice = steady(0.3f);
        _mixer.add(voice);
        using var device = new SoundDevice(_mixer, _world.loop);
        tendUntil(() => device.isPlaying);
        // Set while the first device hangs, so that no new one can be opened in its place yet.
        Hint.set(SDL.SDL3.SDL_HINT_AUDIO_DRIVER, "none");
        // Waits for pending work as well, so the hints below do not change while something is
        // still under way.
        tendUntil(() => !device.isPlaying && !_world.loop.hasPendingWork);
        // The voice has to outlast the lost device, or its end below would prove nothing.
        Assert.False(voice.isOver);

        Hint.set(SDL.SDL3.SDL_HINT_AUDIO_DUMMY_TIMESCALE, "1");
        Hint.set(SDL.SDL3.SDL_HINT_AUDIO_DRIVER, "dummy");
        tendUntil(() => voice.isOver);
        Assert.True(device.isPlaying);

        // Tends the device and runs frames, which the world's loop needs to get its work done.
        // Gives up after 2000 rounds of 10 milliseconds, at least 20 seconds.
        void tendUntil(Func<bool> isDone)
        {
            for (var i = 0; i < 2000 && !isDone(); i++)
            {
                device.tend();
                _world.frame();
                Thread.Sleep(10);
            }
            Assert.True(isDone());
        }
    });

    private static Voice steady(float seconds, bool loops = false)
    {
        var samples = new short[(int)(seconds * Mixer.sampleRate) * 2];
        // The mixer multiplies by loudness, so dividing by it first makes the voice come out at
        // quiet. Rounding to a short costs a little, which the tolerances of the tests allow for.
        Array.Fill(samples, (short)(quiet / Mixer.loudness * OggFile.fullSwing));
        // The clip only says what sort of sound this is; what is heard are the samples made here.
        return new Voice(load("Sounds/effects/gem_select"), loops, Task.FromResult<Samples?>(new WholeSamples(samples)));
    }

    private static SoundClip load(string path) => Resources.load<SoundClip>(path)!;

    private static FileStream open(string path) => File.OpenRead(Path.Combine(AssetFolder.find().assets, path + ".ogg"));

    /// <summary>The next samples. What the limiter holds back at the start is silence.</summary>
    private float[] mix(long frames)
    {
        if (!_hasBegun)
            _mixer.mix(new float[Limiter.delay * 2]);
        _hasBegun = true;
        var output = new float[frames * 2];
        // Asks for at most 1024 values, 512 frames, at a time, and for what is left at the end.
        for (var i = 0; i < output.Length; i += 1024)
            _mixer.mix(output.AsSpan(i, Math.Min(1024, output.Length - i)));
        return output;
    }
}
