/*
 * Claims the completion of a race for this device and then announces it, upon which
 * SeahorseDataUpdater empties the held state and refreshes.
 */
using Velmora.Game.Core.Device;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Framework;

namespace Velmora.Game.Events.Seahorse.Data;

/// <inheritdoc/>
public sealed class CompleteSeahorseEventSender(EventClaims claims) : ICompleteSeahorseEventSender
{
    [InjectFromServiceLocator] private readonly IDeviceIdentifierProvider _deviceIdentifierProvider = null!;

    public event Action? onCompleteEventSuccess;

    public async Task sendAsync(int raceId)
    {
        await claims.claim(new CompleteSeahorseEventCommand(_deviceIdentifierProvider.getDeviceId()), raceId);
        // Not reached if the claim throws. The handlers run before this task ends, so whoever
        // awaited it finds the new refresh already in refreshing.
        onCompleteEventSuccess?.Invoke();
    }
}
