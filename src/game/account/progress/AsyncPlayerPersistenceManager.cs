using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Tasks;

namespace Velmora.Game.Account.Progress;

/// <summary>Writes its file in the background, one write at a time, each with the record as it was when asked.</summary>
public sealed class AsyncPlayerPersistenceManager(
    string filename, IFileEncryption? fileSecurity, IConfigProvider? configProvider, TaskQueueDispatcher taskQueueDispatcher)
    : PlayerPersistenceManager(filename, fileSecurity, configProvider)
{
    public override void save()
    {
        if (getEncryptedData() is not { } data)
            return;
        var number = file.announce();
        taskQueueDispatcher.enqueueTask(() => writeOnWorker(number, data));
    }

    public override void saveSoon() => save();

    /// <summary>It stays as the server has it.</summary>
    protected override bool keepTime(PlayerData? playerData) => false;
}
