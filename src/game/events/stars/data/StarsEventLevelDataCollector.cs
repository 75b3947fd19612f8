using Velmora.Game.Account.Levels;
using Velmora.Game.Core.Events;
using Velmora.Game.Match3.Engine;
using static Velmora.Game.Account.Progress.StarsEventPersistenceData;

namespace Velmora.Game.Events.Stars.Data;

/// <inheritdoc/>
public sealed class StarsEventLevelDataCollector : IStarsEventLevelDataCollector
{
    private readonly ILevelProgression _levelProgression;
    private Status _status = Status.Lose;

    public StarsEventLevelDataCollector(ILevelProgression levelProgression, IEventManager eventManager)
    {
        _levelProgression = levelProgression;
        eventManager.addListener(GameSceneEvents.LevelWon, () => { _status = Status.Win; });
        eventManager.addListener(GameSceneEvents.LevelFailed, () => { _status = Status.Lose; });
        eventManager.addListener(GameSceneEvents.LevelExit, () => { _status = Status.Lose; });
    }

    public List<LevelItem> getLevelsToSend() => getLevelsToSend(_status);

    // After a win the player stands at the next level already.
    public List<LevelItem> getLevelsToSend(Status status) =>
        [new(_levelProgression.getLevelNumber() - (_status == Status.Win ? 1 : 0), status)];
}
