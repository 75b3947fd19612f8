using System.Numerics;
using Velmora.Game.Account.Avatars;
using Velmora.Game.Account.Progress;
using Velmora.Game.Account.Social;
using Velmora.Game.App.Platform;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Localization;
using Velmora.Game.Core.Haptics;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Settings;

/// <summary>The switches of the game, in the room. A toggle that is on means muted.</summary>
public sealed class SettingsPopup : ClosablePopup
{
    private const float ROW_SPACING = 16;
    private const string soundToggleName = "Button_sound";
    private const string musicToggleName = "Button_music";
    private const string vibrationToggleName = "Button_vibration";

    [Field] private SceneObject? _vibrationGo;
    [Field] private SceneObject? _saveProgressGo;
    [Field] private SceneObject? _supportGo;
    [Field] private Transform? _panel;
    [Field] private Image? _avatarImage;
    [Field] private Label? _playerName;
    [Field] private Label? _playerId;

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

    public void closeClicked() => sceneObject.setActive(false);

    /// <summary>Ends the game, which saves what there is.</summary>
    public void exitGame() => World.current.quit();

    protected override void onCreated()
    {
        base.onCreated();
        soundToggle = findToggle(soundToggleName);
        musicToggle = findToggle(musicToggleName);
        vibrationToggle = findToggle(vibrationToggleName);
        offer(_vibrationGo, areHapticsSupported);
        offer(_saveProgressGo, GameSession.findService<IFacebookManager>() is { isAvailable: true });
        offer(_supportGo, SupportPage.exists);
    }

    protected override void onEnabled()
    {
        base.onEnabled();
        if (GameSession.findService<IPlayerPersistenceManager>()?.player is not { } player)
            return;
        _avatarImage?.sprite = GameSession.findService<IIndexAvatarProvider>()?.getAvatar(player.avatarId);
        _playerName?.text = string.IsNullOrEmpty(player.name)
            ? GameSession.findService<ILocalizationManager>()?.translate("namelessPlayer") ?? ""
            : player.name;
        _playerId?.text = "ID " + GameSession.getShortPlayerId();
    }

    /// <summary>The panel grows by each row that this installation has a use for.</summary>
    private void offer(SceneObject? row, bool isOfUse)
    {
        row?.setActive(isOfUse);
        if (isOfUse && row != null)
            _panel?.sizeDelta += new Vector2(0, row.transform.sizeDelta.Y + ROW_SPACING);
    }

    private static bool areHapticsSupported => GameSession.findService<IHapticEffectPlayer>()?.areHapticsSupported() ?? false;

    private Toggle? findToggle(string toggleName)
    {
        var found = sceneObject.getAllInChildren<Toggle>(includeInactive: true).LastOrDefault(toggle => toggle.name == toggleName);
        if (found == null)
            Log.error("Cound't find UI component by name : " + toggleName);
        return found;
    }
}
