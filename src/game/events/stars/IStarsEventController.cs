using Velmora.Game.Account.Progress;

namespace Velmora.Game.Events.Stars;

/// <summary>Leads the player through the stars event, in either variant. An intro says whether it was read to its end, or closed.</summary>
public interface IStarsEventController
{
    StarsEventType type { get; }

    /// <summary>For a tester, after a reset.</summary>
    void onStarsEventCleared();

    bool isAvailable();

    /// <summary>The intro, after which the stars that the player has count as seen.</summary>
    Task<bool> performIntroFlow();

    Task<bool> performIntroFlowManuallyOpened();

    Task<bool> performMilestoneIntroFlow();

    Task performTimesUpFlow();

    /// <summary>Pays and presents the boxes that the player has earned.</summary>
    Task performRewardFlow();
}
