using Newtonsoft.Json;
using Velmora.Game.Account.Levels;
using Velmora.Game.App.Contexts;
using Velmora.Game.Clubs.Core;
using Velmora.Game.Core.Events;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Framework;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Game.Net.Transport;
using ActionType = Velmora.Game.Clubs.Challenge.GetClubChallengeCommand.ActionType;
using StatusCode = Velmora.Game.Net.Transport.ClientServerAPICodes.StatusCode;

namespace Velmora.Game.Clubs.Challenge;

/// <inheritdoc cref="IClubChallengeDataRequester"/>
public sealed class ClubChallengeDataRequester : EventDataRequester<ClubChallengeData>, IClubChallengeDataRequester
{
    [InjectFromServiceLocator] private readonly IGroupCommandEvents _groupCommandEvents = null!;
    [InjectFromServiceLocator] private readonly IFeatureStatusProvider _featureStatusProvider = null!;
    [InjectFromServiceLocator] private readonly ILevelInfoProvider _levelInfoProvider = null!;
    [InjectFromServiceLocator] private readonly IEventManager _eventManager = null!;

    private LevelComplexity? _startLevelComplexity;

    private LevelComplexity? previousComplexity => _levelInfoProvider.previousLevel?.levelComplexity;

    public async Task<ClubChallengeData> requestAsync(ActionType action) =>
        announce(_featureStatusProvider.isClubChallengeUnlocked() && createCommand(action) is { } command
            ? await send(command)
            : ClubChallengeData.Empty);

    public void setStartLevelComplexity() => _startLevelComplexity = previousComplexity ?? _startLevelComplexity;

    [OnFieldsInjected]
    private void onInitialized() => _eventManager.addListener(GameSceneEvents.LevelStarted, setStartLevelComplexity);

    private GetClubChallengeCommand? createCommand(ActionType action)
    {
        if (action == ActionType.Status)
            return previousComplexity is { } complexity ? new(deviceId, _levelProgression.getLevelNumber(), action, complexity) : null;
        return _startLevelComplexity == null ? null : new(deviceId, _levelProgression.getPreviousLevelId().id, action,
            previousComplexity ?? throw new InvalidOperationException("The complexity of the level that was won is not known"));
    }

    private async Task<ClubChallengeData> send(GetClubChallengeCommand command)
    {
        try
        {
            var reply = await ask(command);
            _groupCommandEvents.receivedResponse(reply);
            return new ClubChallengeData(reply.status_code == StatusCode.SUCCESS, reply.data);
        }
        catch (Exception error) when (error is ServerResponseException or JsonException)
        {
            Log.warning($"[{nameof(GetClubChallengeCommand)}] error: {error.Message}");
            return ClubChallengeData.Empty;
        }
    }
}
