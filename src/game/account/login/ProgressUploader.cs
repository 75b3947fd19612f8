using Velmora.Game.Account.Progress;
using Velmora.Game.Account.Social;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Account.Login;

/// <summary>Uploads the whole progress.</summary>
public sealed class ProgressUploader(
    IPlayerPersistenceManager playerPersistence, IPlayerPersistenceManager synchronizedPlayerPersistence,
    ICommandSender commandSender, ITimestampHolder playerDataTimestampHolder, PlayerAccountIds ids)
    : BaseProgressUploader(playerPersistence, synchronizedPlayerPersistence, commandSender, playerDataTimestampHolder, ids)
{
    protected override BaseServerCommand createCommand(bool forceUpload) => createWholeUpload(forceUpload);
}
