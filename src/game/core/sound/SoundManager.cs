using Velmora.Game.App.Session;
using Velmora.Game.Core.Registry;
using Velmora.Game.Net.Api;

namespace Velmora.Game.Core.Sound;

/// <summary>
/// Plays the game's sounds by key, and its music. It stands in the lobby and survives from there on; one that comes later
/// takes the place of the one before.
/// </summary>
public sealed class SoundManager : Component
{
    private const float kStartBackgroundMusicVolume = 0;
    private const float kBackgroundMusicVolume = 0.4f;
    private const float kDelayBeforeBackgroundMusicStart = 1;
    private const float kMusicFadeDelay = 0.5f;
    private const float kDelayBeforeDisable = 0.7f;

    private static readonly Shared<SoundManager?> _instance = new();

    private SoundClip? _music;
    private int _changes;
    private bool _isMusicAside;
    private Routine? _musicReturn;

    [Field] private SoundManagerSettings? _settings;
    [Field] private AudioSource? _backgroundMusicSource;
    [Field] private AudioSource? _sfxSource;

    /// <summary>How loud effects are.</summary>
    [Field] public float volume = 1;

    public static SoundManager? instance => exists(_instance.value) ? _instance.value : null;

    public IReadOnlyDictionary<SoundKeys, SoundClip> sfxClips => _settings?.sounds ?? [];

    public IReadOnlyDictionary<UISoundKeys, SoundClip> uiSfxClips => _settings?.uiSounds ?? [];

    public IReadOnlyDictionary<ComboSoundKeys, SoundClip> comboSfxClips => _settings?.comboSounds ?? [];

    public static void play(SoundKeys soundKey)
    {
        if (instance?.findFlock(soundKey) is not { } flock)
            instance?.play(instance.sfxClips, soundKey);
        else if (!areSoundsMute() && flock.next(World.current.clock.realTime) is { } clip)
            play(clip);
    }

    public static void play(UISoundKeys soundKey) => instance?.play(instance.uiSfxClips, soundKey);

    public static void play(ComboSoundKeys soundKey) => instance?.play(instance.comboSfxClips, soundKey);

    /// <summary>Plays a sound that has no key, such as that of one moment of an animation.</summary>
    public static void play(SoundClip? clip)
    {
        if (instance is { _sfxSource: { } source } manager && !areSoundsMute())
        {
            source.volume = manager.volume;
            source.playOneShot(clip);
        }
    }

    public static bool areSoundsMute() => GameSession.Instance?.soundsMute ?? false;

    public static void setSoundsMute(bool value) => GameSession.Instance?.setSoundsMute(value);

    public static void setMusicMute(bool value) => GameSession.Instance?.setMusicMute(value);

    public void playRoomSceneBackgroundMusic() => changeMusic(_settings?.backgroundMusic).forget();

    public void playGameSceneBackgroundMusic() => changeMusic(_settings?.m3BackgroundMusic).forget();

    /// <summary>The music sinks into silence and runs on there.</summary>
    public Task fadeOutMusic()
    {
        _musicReturn?.stop();
        _isMusicAside = true;
        return sinkMusic();
    }

    public void fadeOutMusicForSeconds(float sec)
    {
        fadeOutMusic().forget();
        _musicReturn = run(bringMusicBack(sec));
    }

    public void onToggleSound(bool value)
    {
        if (_sfxSource != null)
            _sfxSource.mute = value;
        setSoundsMute(value);
    }

    public void onToggleMusic(bool value)
    {
        if (_backgroundMusicSource != null)
            _backgroundMusicSource.mute = value;
        setMusicMute(value);
    }

    public void onButtonClick() => play(UISoundKeys.BUTTON_PRESSED);

    public void onToggleClick() => play(UISoundKeys.SELECT);

    public void onLevelStart() => play(UISoundKeys.LEVEL_START);

    protected override void onCreated()
    {
        if (instance is { } before)
        {
            before.fadeOutMusicForSeconds(kDelayBeforeDisable);
            before.sceneObject.destroyAfter(kDelayBeforeDisable);
        }
        _instance.value = this;
        sceneObject.survivesSceneChange = true;
        startAfterLogin().forget();
    }

    private void play<TKey>(IReadOnlyDictionary<TKey, SoundClip> clips, TKey key) where TKey : notnull
    {
        if (areSoundsMute())
            return;
        if (clips.TryGetValue(key, out var clip))
            play(clip);
        else
            Log.info($"Can't find {key} sound");
    }

    private SoundFlock? findFlock(SoundKeys key)
    {
        if (_settings != null)
            foreach (var flock in _settings.flocks)
                if (flock.key == key)
                    return flock;
        return null;
    }

    private async Task startAfterLogin()
    {
        if (GameSession.getServiceLocator() is not { } services)
            return;
        await (await services.awaitServiceAsync<IClientServerAPI>()).ensureAuthCompleteAsync();
        if (_music == null)
            await startMusic(_music = _settings?.backgroundMusic);
    }

    /// <summary>What plays already, or is about to, goes on.</summary>
    private async Task changeMusic(SoundClip? clip)
    {
        _musicReturn?.stop();
        _isMusicAside = false;
        if (_music == clip && clip != null)
        {
            if (_backgroundMusicSource?.isPlaying == true && _backgroundMusicSource.clip == clip)
                fadeMusic(kBackgroundMusicVolume);
            return;
        }
        _music = clip;
        var change = ++_changes;
        await sinkMusic();
        // Another piece, or the same one once more, may have been asked for meanwhile.
        if (change == _changes)
            await startMusic(clip);
    }

    private async Task sinkMusic()
    {
        if (!exists(_backgroundMusicSource))
            return;
        fadeMusic(0);
        await Delay.seconds(kMusicFadeDelay);
    }

    private async Task startMusic(SoundClip? clip)
    {
        if (!exists(_backgroundMusicSource))
            return;
        _backgroundMusicSource.clip = clip;
        _backgroundMusicSource.loop = true;
        _backgroundMusicSource.volume = kStartBackgroundMusicVolume;
        var change = _changes;
        await Delay.seconds(kDelayBeforeBackgroundMusicStart);
        if (!exists(_backgroundMusicSource) || change != _changes)
            return;
        _backgroundMusicSource.mute = GameSession.Instance?.musicMute ?? true;
        _backgroundMusicSource.play();
        if (!_isMusicAside)
            fadeMusic(kBackgroundMusicVolume);
    }

    private void fadeMusic(float volume)
    {
        if (!exists(_backgroundMusicSource))
            return;
        Tween.killAll(_backgroundMusicSource);
        _ = _backgroundMusicSource.tweenVolume(volume, kMusicFadeDelay);
    }

    private IEnumerator<Wait> bringMusicBack(float seconds)
    {
        yield return Wait.seconds(seconds);
        _isMusicAside = false;
        fadeMusic(kBackgroundMusicVolume);
    }
}
