using Velmora.Game.Account.Progress;
using Velmora.Game.Account.Social;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Account.Login;

/// <summary>Uploads the whole progress.</summary>
public sealed class ProgressUploader(
    IPlayerPersistenceManager playerPersistence, IPlayerPersistenceManager synchronizedPlayerPersistence,
    ICommandSender commandSender, ITimestampHolder playerDataTimestampHolder, PlayerAccountIds ids)
    : BaseProgressUploader(UploadUserDataCommand.name, commandSender, playerDataTimestampHolder, ids)
{
    protected override BaseServerCommand createCommand(bool forceUpload) => new UploadUserDataCommand(
        playerPersistence.player, ids.deviceId, ids.appleId, ids.facebookId, playerDataTimestampHolder.timestamp, forceUpload);

    protected override void synchronize(PlayerData stored)
    {
        synchronizedPlayerPersistence.setPlayerData(stored);
        synchronizedPlayerPersistence.save();
    }
}
