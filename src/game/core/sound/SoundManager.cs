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

    [Field] private SoundManagerSettings? _settings;
    [Field] private AudioSource? _backgroundMusicSource;
    [Field] private AudioSource? _sfxSource;

    /// <summary>How loud effects are.</summary>
    [Field] public float volume = 1;

    public static SoundManager? instance => exists(_instance.value) ? _instance.value : null;

    public IReadOnlyDictionary<SoundKeys, SoundClip> sfxClips => _settings?.sounds ?? [];

    public IReadOnlyDictionary<UISoundKeys, SoundClip> uiSfxClips => _settings?.uiSounds ?? [];

    public IReadOnlyDictionary<ComboSoundKeys, SoundClip> comboSfxClips => _settings?.comboSounds ?? [];

    public static void play(SoundKeys soundKey) => instance?.play(instance.sfxClips, soundKey);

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
    public async Task fadeOutMusic()
    {
        if (_backgroundMusicSource == null)
            return;
        _ = _backgroundMusicSource.tweenVolume(0, kMusicFadeDelay);
        await Delay.seconds(kMusicFadeDelay);
    }

    public void fadeOutMusicForSeconds(float sec)
    {
        fadeOutMusic().forget();
        run(bringMusicBack(sec));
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

    private async Task startAfterLogin()
    {
        if (GameSession.getServiceLocator() is not { } services)
            return;
        await (await services.awaitServiceAsync<IClientServerAPI>()).ensureAuthCompleteAsync();
        await startMusic(_settings?.backgroundMusic);
    }

    private async Task changeMusic(SoundClip? clip)
    {
        await fadeOutMusic();
        await startMusic(clip);
    }

    private async Task startMusic(SoundClip? clip)
    {
        if (!exists(_backgroundMusicSource))
            return;
        _backgroundMusicSource.clip = clip;
        _backgroundMusicSource.loop = true;
        _backgroundMusicSource.volume = kStartBackgroundMusicVolume;
        await Delay.seconds(kDelayBeforeBackgroundMusicStart);
        // Another piece may have been asked for meanwhile.
        if (!exists(_backgroundMusicSource) || _backgroundMusicSource.clip != clip)
            return;
        _backgroundMusicSource.mute = GameSession.Instance?.musicMute ?? true;
        _backgroundMusicSource.play();
        _ = _backgroundMusicSource.tweenVolume(kBackgroundMusicVolume, kMusicFadeDelay);
    }

    private IEnumerator<Wait> bringMusicBack(float seconds)
    {
        yield return Wait.seconds(seconds);
        _ = _backgroundMusicSource?.tweenVolume(kBackgroundMusicVolume, kMusicFadeDelay);
    }
}
