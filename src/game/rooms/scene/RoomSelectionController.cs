using Velmora.Game.Account.Progress;
using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Registry;
using Velmora.Game.Rooms.Scene.Data;
using Velmora.Game.Rooms.Screens.Selection;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Rooms.Scene;

/// <summary>Has the room selection show the player's progress, or ask for the next room when none is being furnished.</summary>
public sealed class RoomSelectionController
{
    [InjectFromServiceLocator] private IModel _model = null!;
    [InjectFromServiceLocator] private IConfigProvider _configs = null!;
    [InjectFromServiceLocator] private IPlayerPersistenceManager _playerPersistenceManager = null!;

    private IRoomDataManager? _roomDataManager;

    public void onRoomInitialized(IRoomDataManager roomDataManager)
    {
        _roomDataManager = roomDataManager;
        roomDataManager.roomCompleted += onRoomCompleted;
        updateRoomState();
    }

    public void onRoomCompleted()
    {
        _roomDataManager!.roomCompleted = (_roomDataManager.roomCompleted - onRoomCompleted)!;
        updateRoomState();
    }

    private void updateRoomState()
    {
        var hasRoomInProgress = _playerPersistenceManager.player.rooms.getBegun(_configs.getConfig<RoomsConfig>()).Any();
        if (!hasRoomInProgress)
            Log.info("Hide box icon");
        _model.getContext<RoomsContext>(RoomsContext.NAME)
            ?.setState(hasRoomInProgress
                ? RoomsContext.RoomSelectionScreenState.PROGRESS
                : RoomsContext.RoomSelectionScreenState.SELECTION);
    }
}
