/*
 * Supplies the server command that resets the climb, and clears what is kept of it locally: the
 * save, the gifts and the held state.
 */
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Framework.Testers;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Events.Kitty;

/// <summary>Lets a tester begin the climb again.</summary>
public sealed class KittyRiseEventReseter : EventReseter
{
    [InjectFromServiceLocator] private readonly IKittyRiseDataSetter _dataSetter = null!;
    [InjectFromServiceLocator] private readonly KittyRiseGifts _gifts = null!;

    public Task reset() => resetAsync();

    protected override BaseServerCommand createCommand(string deviceId) => new ResetKittyRiseCommand(deviceId);

    protected override void forget()
    {
        _playerPersistenceManager.player.kittyRiseSaveData.reset();
        _gifts.forget();
        // Comes last because it raises onDataChanged: listeners then find the save and the gifts
        // already cleared.
        _dataSetter.setData(KittyRiseData.Empty);
    }
}
