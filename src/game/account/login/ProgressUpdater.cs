using Newtonsoft.Json.Linq;
using Velmora.Game.Account.Progress;
using Velmora.Game.Account.Social;
using Velmora.Game.Core.Json;
using Velmora.Game.Net.Transport;
using Velmora.Game.Rooms.Scene;

namespace Velmora.Game.Account.Login;

/// <summary>Uploads the wallet and the current room, after a room item was opened.</summary>
public sealed class ProgressUpdater(
    IPlayerPersistenceManager playerPersistence, IPlayerPersistenceManager synchronizedPlayerPersistence,
    ICommandSender commandSender, ITimestampHolder playerDataTimestampHolder, PlayerAccountIds ids, IRoomManager roomManager)
    : BaseProgressUploader(UpdateUserDataCommand.name, commandSender, playerDataTimestampHolder, ids), IProgressUpdater
{
    private PlayerData? _lastUploadedProgress;
    private int _lastUploadedRoomId;

    protected override BaseServerCommand createCommand(bool forceUpload) => new UpdateUserDataCommand(
        generateDataToUpdate(), ids.deviceId, ids.appleId, ids.facebookId, playerDataTimestampHolder.timestamp, forceUpload);

    protected override void synchronize(PlayerData stored)
    {
        // What was not sent is not known to the server, and must still count as changed at the next login.
        if (synchronizedPlayerPersistence.player is { } synchronized && _lastUploadedProgress is { } sent)
        {
            synchronized.currencies = sent.currencies;
            synchronized.rooms.currentRoomId = _lastUploadedRoomId;
            if (sent.rooms.rooms.TryGetValue(_lastUploadedRoomId, out var room))
                synchronized.rooms.rooms[_lastUploadedRoomId] = room;
        }
        else
        {
            synchronizedPlayerPersistence.setPlayerData(stored);
        }
        synchronizedPlayerPersistence.save();
    }

    private JRaw generateDataToUpdate()
    {
        var player = playerPersistence.player;
        _lastUploadedProgress = player.createCopy();
        _lastUploadedRoomId = roomManager.currentRoomId;
        var room = player.rooms.getRoomSaveByRoomId(_lastUploadedRoomId);
        return new JRaw(JsonMapper.write(new RoomUpdateData(_lastUploadedRoomId, room, player.currencies)));
    }
}
