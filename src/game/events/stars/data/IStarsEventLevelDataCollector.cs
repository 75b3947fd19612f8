using Velmora.Game.Account.Progress;

namespace Velmora.Game.Events.Stars.Data;

/// <summary>Remembers how the last level ended, for its report.</summary>
public interface IStarsEventLevelDataCollector
{
    List<StarsEventPersistenceData.LevelItem> getLevelsToSend();

    /// <summary>The last level as one with that outcome.</summary>
    List<StarsEventPersistenceData.LevelItem> getLevelsToSend(StarsEventPersistenceData.Status status);
}
