namespace Velmora.Game.Rooms.Scene.Ui.Flows;

/// <summary>Opens the room selection, ticks off the room that was just finished and unlocks the next.</summary>
public interface IRoomSelectShowCompleteAnimation
{
    void startRoomSelectPopupAnimation(Component runner, Action? onRoomSelectPopupHidden);
}
