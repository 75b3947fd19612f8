using Velmora.Game.Account.Progress;

namespace Velmora.Game.Events.Seahorse;

/// <summary>Remembers where the player last saw each seahorse.</summary>
public interface ISeahorseRaceUserDataProvider
{
    SeahorseUserData.SeahorseUserDataItem? getSavedItem(string? id);

    /// <summary>Forgets the racers, for a tester.</summary>
    void reset();
}
