/*
 * Fetches the booster bonus data and turns a locked feature, a reply without data and a server
 * error response into the same inactive result, so callers need one check.
 */
using Velmora.Game.App.Contexts;
using Velmora.Game.Core.Device;
using Velmora.Game.Net.Api;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Events.Booster;

/// <inheritdoc/>
public sealed class BoosterBonusDataRequester(
    IFeatureStatusProvider statusProvider, ICommandSender commandSender, IDeviceIdentifierProvider deviceIdentifierProvider)
    : IBoosterBonusDataRequester
{
    public async Task<BoosterBonusData> requestDataAsync()
    {
        // Checked before sending, so a locked feature costs no request.
        if (!statusProvider.isFeatureUnlocked(GameFeatures.BOOSTER_BONUS))
            return BoosterBonusData.Empty;
        try
        {
            var reply = await commandSender.askAsync(new GetBoosterBonusCommand(deviceIdentifierProvider.getDeviceId()));
            // Any data makes the bonus active, because create passes true whatever the cooldown
            // is.
            return reply.data == null ? BoosterBonusData.Empty : BoosterBonusData.create(reply.data);
        }
        catch (ServerResponseException)
        {
            return BoosterBonusData.Empty;
        }
    }
}
