/*
 * Makes the progress page due only while event status and quest data both show a race undecided
 * and in time.
 */
namespace Velmora.Game.Events.Island.Flows;

/// <summary>Whether the player is on their way.</summary>
public sealed class IslandQuestMilestoneFlowCondition : IslandQuestFlowCondition
{
    public override bool isActive() => status is { joined: true, available: true, completed: false }
        && data is { joined: true, platform: < IslandQuestData.MAX_PLATFORMS } && !data.isExpired() && !data.isPlayerLost();
}
