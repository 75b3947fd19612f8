namespace Velmora.Game.Core.Sound;

/// <summary>The two switches of the sound; true means silence.</summary>
public interface ISoundSettings
{
    void setSoundsMute(bool value);

    void setMusicMute(bool value);

    bool soundsMute { get; }

    bool musicMute { get; }
}
