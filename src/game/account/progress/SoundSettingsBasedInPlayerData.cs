using Velmora.Game.Core.Sound;

namespace Velmora.Game.Account.Progress;

/// <summary>Keeps the switches in the saved progress, where they are stored with the next save.</summary>
public sealed class SoundSettingsBasedInPlayerData(Func<IPlayerPersistenceManager> getProgress) : ISoundSettings
{
    public bool soundsMute => !settings.sfx;

    public bool musicMute => !settings.music;

    private PlayerSettingsData settings => getProgress().player.settings;

    public void setSoundsMute(bool value) => settings.sfx = !value;

    public void setMusicMute(bool value) => settings.music = !value;
}
