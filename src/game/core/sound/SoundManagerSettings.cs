namespace Velmora.Game.Core.Sound;

/// <summary>Says which sound belongs to which key. What has none is silent.</summary>
public sealed class SoundManagerSettings : DataAsset
{
    /// <summary>Outside of levels.</summary>
    [Field] public SoundClip? backgroundMusic;

    /// <summary>In levels.</summary>
    [Field] public SoundClip? m3BackgroundMusic;

    [Field] public Dictionary<SoundKeys, SoundClip> sounds = [];
    /// <summary>Those of them that many things make at once.</summary>
    [Field] public List<SoundFlock> flocks = [];

    [Field] public Dictionary<UISoundKeys, SoundClip> uiSounds = [];
    [Field] public Dictionary<ComboSoundKeys, SoundClip> comboSounds = [];
}
