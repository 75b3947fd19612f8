using Velmora.Game.Rooms.Screens.Popups;

namespace Velmora.Game.Rooms.Screens;

/// <summary>The popups of the room scene.</summary>
public sealed class Room_Popup_Manager : BaseNonGamePopupManager
{
    /// <summary>The player has started a level from its popup.</summary>
    public event Action? levelWillStartSoon;

    protected override void onEnabled()
    {
        base.onEnabled();
        if (startLevelPopup != null)
            startLevelPopup.successCallback += onLevelWillStart;
    }

    protected override void onDisabled()
    {
        base.onDisabled();
        if (startLevelPopup != null)
            startLevelPopup.successCallback = (startLevelPopup.successCallback - onLevelWillStart)!;
    }

    private void onLevelWillStart() => levelWillStartSoon?.Invoke();
}
