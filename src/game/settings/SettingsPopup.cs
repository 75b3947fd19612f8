using Velmora.Game.App.Registry;
using Velmora.Game.App.Session;
using Velmora.Game.Core.Haptics;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Settings;

/// <summary>The switches of the game, in the room. A toggle that is on means muted.</summary>
public sealed class SettingsPopup : ClosablePopup
{
    private const string soundToggleName = "Button_sound";
    private const string musicToggleName = "Button_music";
    private const string vibrationToggleName = "Button_vibration";

    [Field] private SceneObject? _vibrationGo;

    private Toggle? soundToggle;
    private Toggle? musicToggle;
    private Toggle? vibrationToggle;

    public override void appearanceComplete()
    {
        base.appearanceComplete();
        if (GameSession.Instance is not { } session)
            return;
        soundToggle?.setQuietly(session.soundsMute);
        musicToggle?.setQuietly(session.musicMute);
        vibrationToggle?.setQuietly(session.vibrationMute);
    }

    /// <summary>Ends the game, which saves what there is.</summary>
    public void exitGame() => World.current.quit();

    protected override void onCreated()
    {
        base.onCreated();
        soundToggle = findToggle(soundToggleName);
        musicToggle = findToggle(musicToggleName);
        vibrationToggle = findToggle(vibrationToggleName);
        _vibrationGo?.setActive(areHapticsSupported);
    }

    private static bool areHapticsSupported =>
        GameSession.getServiceLocator() is { } services && services.hasService<IHapticEffectPlayer>()
        && services.getService<IHapticEffectPlayer>().areHapticsSupported();

    private Toggle? findToggle(string toggleName)
    {
        var found = sceneObject.getAllInChildren<Toggle>(includeInactive: true).LastOrDefault(toggle => toggle.name == toggleName);
        if (found == null)
            Log.error("Cound't find UI component by name : " + toggleName);
        return found;
    }
}
