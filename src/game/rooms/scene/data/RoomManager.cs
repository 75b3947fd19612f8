using Velmora.Game.Account.Progress;
using Velmora.Game.Content.Configs;

namespace Velmora.Game.Rooms.Scene.Data;

/// <inheritdoc cref="IRoomManager"/>
public sealed class RoomManager(IConfigProvider configProvider, IPlayerPersistenceManager playerPersistenceManager) : IRoomManager
{
    private int _previousRoomId;

    public int currentRoomId => validateRoom(playerPersistenceManager.player.rooms.currentRoomId);

    public int previousRoomId => _previousRoomId = validateRoom(_previousRoomId);

    public void setCurrentRoomId(int roomId)
    {
        var rooms = playerPersistenceManager.player.rooms;
        _previousRoomId = rooms.currentRoomId;
        rooms.currentRoomId = validateRoom(roomId);
    }

    private int validateRoom(int roomId)
    {
        var rooms = configProvider.getConfig<RoomsConfig>();
        return rooms.hasRoom(roomId) ? roomId : rooms.getIntroAreaRoomId();
    }
}
