/*
 * Claims the edition now held and then refreshes the status of the events. Paying once per edition
 * is left to EventClaims, which keys its notes by the edition's id.
 */
using Velmora.Game.Core.Device;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework;
using Velmora.Game.Events.Framework.Status;

namespace Velmora.Game.Events.Cup;

/// <inheritdoc/>
public sealed class DesignersCupRewardClaimer(EventClaims claims) : IDesignersCupRewardClaimer
{
    [InjectFromServiceLocator] private readonly IDeviceIdentifierProvider _deviceIdentifierProvider = null!;
    [InjectFromServiceLocator] private readonly IDesignersCupDataHolder _dataHolder = null!;
    [InjectFromServiceLocator] private readonly IEventsStatusRequester _eventsStatusRequester = null!;

    public async Task<int> claim()
    {
        var rewardId =
            await claims.claim(new ClaimDesignersCupEventRewardCommand(_deviceIdentifierProvider.getDeviceId()), _dataHolder.getData().id);
        // The reward is already paid here, so a slow or failed refresh is ignored and the id is
        // still returned. It also runs after a refused claim, which gives 0.
        await _eventsStatusRequester.requestAsync().patiently();
        return rewardId;
    }

    public void forgetPayments() => claims.forget();
}
