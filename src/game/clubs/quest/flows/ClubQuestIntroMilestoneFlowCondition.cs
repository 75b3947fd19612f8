using Velmora.Game.Events.Flows;

namespace Velmora.Game.Clubs.Quest.Flows;

/// <summary>Whether the team chest waits for a player who has not been told of the quest.</summary>
public sealed class ClubQuestIntroMilestoneFlowCondition(
    IEventFlowCondition intro, IEventFlowCondition milestone, IEventFlowCondition finishedWithRewards)
    : IEventFlowCondition
{
    public bool isActive() => intro.isActive() && (milestone.isActive() || finishedWithRewards.isActive());
}
