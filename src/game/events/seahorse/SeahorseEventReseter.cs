/*
 * Supplies the base reseter with the command that takes this device out of the races, and with the
 * local clean-up that empties the held state and the saved standings.
 */
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Framework.Testers;
using Velmora.Game.Events.Seahorse.Data;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Events.Seahorse;

/// <summary>Lets a tester begin the race again.</summary>
public sealed class SeahorseEventReseter : EventReseter
{
    [InjectFromServiceLocator] private readonly ISeahorseDataSetter _dataSetter = null!;
    [InjectFromServiceLocator] private readonly ISeahorseRaceUserDataProvider _standings = null!;

    protected override BaseServerCommand createCommand(string deviceId) => new ResetSeahorseEventCommand(deviceId);

    protected override void forget()
    {
        _dataSetter.setData(SeahorseData.Empty);
        // onDataChanged clears the rows only when the race id changes, so without this call old
        // rows would survive under the same id.
        _standings.reset();
    }
}
