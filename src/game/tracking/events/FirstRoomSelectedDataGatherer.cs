using Velmora.Game.App.Session;
using Velmora.Game.Rooms.Scene.Data;
using Velmora.Game.Rooms.Screens.Selection;
using Velmora.Game.Ui.Binding.Seen;

namespace Velmora.Game.Tracking.Events;

/// <summary>Stands on the choice of rooms, and reports the first room that a player begins.</summary>
public sealed class FirstRoomSelectedDataGatherer : Component
{
    private RoomsContext? _rooms;
    private int _countOfRoomsShownAtStart;

    public void onPopupOpened(RoomSelectPopup roomSelectPopup)
    {
        if (!roomSelectPopup.sceneObject.isActive || ReportedGame.rooms is not { } rooms)
            return;
        roomSelectPopup.sceneObject.getAllInChildren<BindItemSeen>().ForEach(static card => card.startWorking());
        _countOfRoomsShownAtStart = rooms.getSeenRooms().Count();
    }

    protected override void onEnabled()
    {
        _rooms = ReportedGame.rooms;
        _rooms?.roomBegin += onRoomBegin;
    }

    protected override void onDisabled() => _rooms?.roomBegin -= onRoomBegin;

    private void onRoomBegin(int roomId)
    {
        _rooms!.roomBegin -= onRoomBegin;
        if (GameSession.findService<IRoomsProgression>() is not { } progression || progression.getRoomsInProgressCount() > 1
            // The intro area is nobody's choice.
            || !progression.getCompletedRoomsIds().All(progression.isIntroArea))
            return;
        var seen = _rooms.getSeenRooms().ToList();
        GameSession.Instance?.InvokeTrackingEvent(Tracking.FIRST_ROOM_SELECTED,
            new FirstRoomSelectedEventParameters
            {
                roomId = roomId,
                rooms = seen,
                additionalRoomsNumber = seen.Count - _countOfRoomsShownAtStart,
            });
    }
}
