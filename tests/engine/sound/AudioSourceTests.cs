/*
 * Checks when an AudioSource counts as playing. Sources are put on new scene objects, started with
 * a real clip, and the world is then run for parts of the clip's length, so what isPlaying says
 * follows the frames and not the time the test takes. Some rules span several sources: a clip
 * repeated soon after itself, and a limit on how many sound at once.
 */
using Velmora.Engine;
using Xunit;

namespace Velmora.Tests.Engine.Sound;

public sealed class AudioSourceTests : IDisposable
{
    private readonly World _world = new();
    private readonly SoundClip _clip = Resources.load<SoundClip>("Sounds/effects/bomb_action")!;
    private readonly AudioSource _source;

    /// <summary>
    /// Runs after the field initialisers, so the world is there before the source's object is made.
    /// </summary>
    public AudioSourceTests() => _source = addSource();

    public void Dispose() => _world.Dispose();

    [Fact]
    public void a_sound_ends_on_the_games_clock_and_a_loop_never()
    {
        var music = new SceneObject("music").add<AudioSource>();
        music.clip = _clip;
        music.loop = true;
        music.play();
        _source.playOneShot(_clip);

        // The checks lie 0.05 seconds, three frames, on either side of the clip's end.
        run(_clip.length - 0.05f);
        Assert.True(_source.isPlaying);
        run(0.1f);
        Assert.False(_source.isPlaying);
        run(3);
        Assert.True(music.isPlaying);
        music.stop();
        Assert.False(music.isPlaying);
    }

    [Fact]
    public void a_pause_holds_a_sound_where_it_is()
    {
        _source.clip = _clip;
        _source.play();
        _source.pause();
        run(_clip.length * 2);
        Assert.False(_source.isPlaying);
        _source.resume();
        Assert.True(_source.isPlaying);
        // Nearly the whole clip is left to play after the resume, though twice its length went by
        // during the pause.
        run(_clip.length - 0.05f);
        Assert.True(_source.isPlaying);

        _world.setPaused(true);
        // Only 0.05 seconds were left, so a second of a paused world would have ended the sound
        // had it counted.
        run(1);
        Assert.True(_source.isPlaying);
    }

    [Fact]
    public void an_object_that_is_switched_off_is_silent()
    {
        _source.playOneShot(_clip);
        _source.sceneObject.setActive(false);
        _source.playOneShot(_clip);
        Assert.False(_source.isPlaying);
        _source.sceneObject.setActive(true);
        // Switching off ends the sound and refuses a new one; switching on again brings neither
        // back.
        Assert.False(_source.isPlaying);
    }

    [Fact]
    public void a_sound_that_comes_in_flocks_is_heard_once()
    {
        var (first, second, third) = (addSource(), addSource(), addSource());
        first.playOneShot(_clip);
        first.stop();
        // Whoever stops the sound to start it afresh must not end up with none.
        second.playOneShot(_clip);
        Assert.Equal((false, true), (first.isPlaying, second.isPlaying));

        run(_clip.length * 0.15f);
        // After 0.15 of the clip's length the newer sound takes the place of the older. Another
        // 0.25 later both may sound, so for this clip the limit lies between the two.
        first.playOneShot(_clip);
        Assert.Equal((true, false), (first.isPlaying, second.isPlaying));
        run(_clip.length * 0.25f);
        third.playOneShot(_clip);
        Assert.Equal((true, true), (first.isPlaying, third.isPlaying));
    }

    [Fact]
    public void the_oldest_of_a_dozen_sounds_makes_room()
    {
        var effects = new AssetFiles(AssetFolder.find().assets).list(".ogg")
            .Where(x => x.StartsWith("Sounds/effects/", StringComparison.Ordinal)).Take(14);
        // ToArray starts the 14 different clips in order and once. No frame passes, so the first
        // two can have stopped only by making room for the last two.
        var sources = effects.Select(x =>
        {
            var source = addSource();
            source.playOneShot(Resources.load<SoundClip>(x));
            return source;
        }).ToArray();
        Assert.Equal([false, false, .. Enumerable.Repeat(true, 12)], sources.Select(x => x.isPlaying));
    }

    [Fact]
    public void a_broken_file_costs_one_line_in_the_log()
    {
        var lines = new List<string>();
        _world.log.onLogged += (message, _, _) => lines.Add(message);
        // No bytes at all, then bytes that open like an Ogg page and go on as nonsense.
        foreach (var bytes in new[] { [], "OggS and then something else entirely, long enough for a head"u8.ToArray() })
        {
            lines.Clear();
            _source.playOneShot(SoundClip.load("Sounds/broken", () => new MemoryStream(bytes)));
            Assert.False(_source.isPlaying);
            Assert.Contains("Sounds/broken", Assert.Single(lines));
        }
        Assert.Null(Resources.load<SoundClip>("Sounds/none"));
    }

    private static AudioSource addSource() => new SceneObject("source").add<AudioSource>();

    private void run(float seconds)
    {
        for (var frames = MathF.Round(seconds * 60); frames > 0; frames--)
            _world.frame();
    }
}
