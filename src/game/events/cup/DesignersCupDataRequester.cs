using Newtonsoft.Json;
using Velmora.Game.Account.Levels;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Framework;
using Velmora.Game.Match3.Model;
using Velmora.Game.Net.Transport;
using ActionType = Velmora.Game.Events.Cup.GetDesignersCupEventCommand.ActionType;

namespace Velmora.Game.Events.Cup;

/// <inheritdoc cref="IDesignersCupDataRequester"/>
public sealed class DesignersCupDataRequester : EventDataRequester<DesignersCupData>, IDesignersCupDataRequester
{
    [InjectFromServiceLocator] private readonly ILevelInfoProvider _levelInfoProvider = null!;

    private LevelComplexity? _startLevelComplexity;

    public void setCurrentLevelComplexity() =>
        _startLevelComplexity = _levelInfoProvider.currentLevel?.levelComplexity ?? _startLevelComplexity;

    public void request(ActionType action, Action<DesignersCupData> onComplete) => request(action, onComplete, 0);

    public void request(ActionType action, Action<DesignersCupData> onComplete, int deltaDebug) =>
        send(createCommand(action, deltaDebug), onComplete).forget();

    private GetDesignersCupEventCommand? createCommand(ActionType action, int deltaDebug)
    {
        // Who has won the last level there is has no current one, and must still get to their prize.
        if (action == ActionType.Status)
            return new(deviceId, action, _levelProgression.getLevelNumber(),
                _levelInfoProvider.currentLevel?.levelComplexity ?? LevelComplexity.NORMAL, deltaDebug);
        return _startLevelComplexity is { } complexity
            ? new(deviceId, action, _levelProgression.getPreviousLevelId().id, complexity, deltaDebug)
            : null;
    }

    private async Task send(GetDesignersCupEventCommand? command, Action<DesignersCupData> onComplete)
    {
        var data = DesignersCupData.Empty;
        try
        {
            if (command != null && await ask(command) is var reply)
                data = new DesignersCupData(reply.status_code == ClientServerAPICodes.StatusCode.SUCCESS, reply.data);
        }
        catch (Exception error) when (error is ServerResponseException or JsonException)
        {
            Log.error($"[{nameof(GetDesignersCupEventCommand)}] error:{error.Message}");
        }
        onComplete(announce(data));
    }
}
