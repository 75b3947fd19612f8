using Velmora.Game.Core.Sound;
using Velmora.Game.Tracking.Events;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Rooms.Screens.Selection;

/// <summary>The rooms of the home as a row of cards.</summary>
public sealed class RoomSelectPopup : UnclosablePopup
{
    private static readonly Shared<Action?> _onClosed = new();

    [Field] private Button _closeButton = null!;
    [Field] private FirstRoomSelectedDataGatherer _firstRoomSelectedDataGatherer = null!;
    [Field] public SceneObject contentGo = null!;

    private bool _isSilent;

    /// <summary>Raised each time the player closes it.</summary>
    public static event Action? onClosed
    {
        add => _onClosed.value += value;
        remove => _onClosed.value -= value;
    }

    /// <summary>Shows it and takes it away within one frame, so that its first real showing has nothing to set up.</summary>
    public void preCache()
    {
        if (IsActiveOnScene)
            return;
        _isSilent = true;
        RoomScreens.popups.showPopup<RoomSelectPopup>();
        hiddingComplete();
        _isSilent = false;
    }

    public void ClickOnCloseButton() => _closeButton.click.invoke();

    public override void appearanceComplete()
    {
        base.appearanceComplete();
        _firstRoomSelectedDataGatherer.onPopupOpened(this);
    }

    public override void closeDispatch()
    {
        base.closeDispatch();
        _onClosed.value?.Invoke();
    }

    public override void playAppearanceSoundEffect()
    {
        if (!_isSilent)
            SoundManager.play(UISoundKeys.SECTION_OPEN);
    }

    public override void playHiddingSoundEffect() => SoundManager.play(UISoundKeys.SECTION_CLOSE);

    protected override void onEnabled()
    {
        base.onEnabled();
        RoomScreens.roomUI?.background = false;
        RoomScreens.rooms?.closeBtnInteractable = true;
    }

    protected override void onDisabled()
    {
        base.onDisabled();
        RoomScreens.roomUI?.background = true;
    }
}
