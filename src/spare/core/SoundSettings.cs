using Velmora.Game.Core.Sound;

namespace Velmora.Spare.Core;

/// <summary>Keeps the switches on the device. The game keeps them in the progress instead.</summary>
public sealed class SoundSettings : ISoundSettings
{
    public const string SOUND_MUTE_KEY = "SOUND_MUTE";
    public const string MUSIC_MUTE_KEY = "MUSIC_MUTE";

    public bool soundsMute => World.current.settings.getInt(SOUND_MUTE_KEY) == 1;

    public bool musicMute => World.current.settings.getInt(MUSIC_MUTE_KEY) == 1;

    public void setSoundsMute(bool value) => World.current.settings.setInt(SOUND_MUTE_KEY, value ? 1 : 0);

    public void setMusicMute(bool value) => World.current.settings.setInt(MUSIC_MUTE_KEY, value ? 1 : 0);
}
