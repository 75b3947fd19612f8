using Velmora.Game.Account.Progress;
using Velmora.Game.Core.Registry;

namespace Velmora.Game.Events.Kitty;

/// <summary>Writes into the save how the climb goes, for the popup to play it back.</summary>
public sealed class KittyRiseHistoryRecorder
{
    [InjectFromServiceLocator] private readonly IPlayerPersistenceManager _playerPersistenceManager = null!;

    /// <summary>The empty state of a failed request is no step of the climb.</summary>
    public void update(KittyRiseData kittyRiseData)
    {
        if (!kittyRiseData.available)
            return;
        var save = _playerPersistenceManager.player.kittyRiseSaveData;
        if (save.configVersion != kittyRiseData.configVersion)
            save.clearAnimationData();
        save.add(kittyRiseData);
        _playerPersistenceManager.saveSoon();
    }
}
