/*
 * Sends the command together with what the save knows of the climb, and turns the reply into a
 * state that is both announced to listeners and returned to the caller.
 */
using Velmora.Game.Account.Progress;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Framework;

namespace Velmora.Game.Events.Kitty;

/// <inheritdoc cref="IKittyRiseDataRequester"/>
public sealed class KittyRiseDataRequester : EventDataRequester<KittyRiseData>, IKittyRiseDataRequester
{
    [InjectFromServiceLocator] private readonly KittyRiseGifts _gifts = null!;
    [InjectFromServiceLocator] private readonly IPlayerPersistenceManager _playerPersistenceManager = null!;

    public Task<KittyRiseData> requestAsync(GetKittyRiseCommand.ActionType actionType) => requestAsync(actionType, 0);

    public async Task<KittyRiseData> requestAsync(GetKittyRiseCommand.ActionType actionType, int deltaTime)
    {
        var save = _playerPersistenceManager.player.kittyRiseSaveData;
        var command = new GetKittyRiseCommand(deviceId, actionType, deltaTime)
        {
            paidVersion = save.configVersion,
            paidPlatforms = _gifts.countPaid(save.configVersion),
            isEndUntold = !save.isEventOverPopupSeen,
        };
        // A reply without data throws inside this block and so ends as Empty, as other errors do;
        // a cancellation isn't caught and reaches the caller.
        try
        {
            // What is already paid is taken out before the announcement, so listeners and caller
            // get the state after that step.
            return announce(_gifts.withoutPaid((await ask(command)).asKittyRiseData(actionType)));
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            Log.exception(error, nameof(KittyRiseDataRequester));
            return announce(KittyRiseData.Empty);
        }
    }
}
