/*
 * Starts the bounty over for a tester, with a command for the server and a step that wipes what
 * the game remembers.
 */
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Framework.Testers;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Events.Birdie;

/// <summary>Lets a tester begin the bounty again.</summary>
public sealed class BirdieBountyEventReseter : EventReseter
{
    [InjectFromServiceLocator] private readonly IBirdieBountyDataSetter _dataSetter = null!;

    protected override BaseServerCommand createCommand(string deviceId) => new ResetBirdieBountyCommand(deviceId);

    protected override void forget()
    {
        // Cleared before the state is replaced, since listeners to the holder may write to this
        // record again.
        _playerPersistenceManager.player.birdieBountyData.clear();
        _dataSetter.setData(BirdieBountyData.Empty);
    }
}
