/*
 * Sends race commands and turns each outcome into a SeahorseData. What is announced reaches
 * SeahorseDataUpdater and replaces the held state; what is only returned does not. Cancellation is
 * not caught here and goes on to the caller.
 */
using Velmora.Game.App.Contexts;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Framework;
using Velmora.Game.Net.Transport;
using static Velmora.Game.Events.Seahorse.Data.GetSeahorseEventCommand;

namespace Velmora.Game.Events.Seahorse.Data;

/// <inheritdoc cref="ISeahorseDataRequester"/>
public sealed class SeahorseDataRequester : EventDataRequester<SeahorseData>, ISeahorseDataRequester
{
    [InjectFromServiceLocator] private readonly IFeatureStatusProvider _featureStatusProvider = null!;

    public async Task<SeahorseData> requestAsync(ActionType actionType, int deltaTime)
    {
        if (!_featureStatusProvider.isFeatureUnlocked(GameFeatures.SEAHORSE))
            return announce(SeahorseData.Empty);
        try
        {
            // A win is reported for the level before the present one, the other actions for the
            // present one.
            var level = actionType == ActionType.Win ? _levelProgression.getPreviousLevelId().id : _levelProgression.getLevelNumber();
            var reply =
                await ask(new GetSeahorseEventCommand(deviceId, actionType, level, deltaTime) { onlyAsks = actionType != ActionType.Join });
            // A refusal gives the caller the empty state but leaves the held one as it was.
            return reply.status_code == ClientServerAPICodes.StatusCode.SUCCESS
                ? announce(new SeahorseData(true, reply.data))
                : SeahorseData.Empty;
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            Log.exception(error, nameof(SeahorseDataRequester));
            // Unlike a refusal, an error is announced, so the held race is emptied too.
            return announce(SeahorseData.Empty);
        }
    }
}
