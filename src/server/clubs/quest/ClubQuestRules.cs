using Velmora.Game.Events;
using Velmora.Server.Clubs.Runs;
using Velmora.Server.Events;

namespace Velmora.Server.Clubs.Quest;

/// <summary>Every won level counts for the club. Once it has reached its goal, each member may take the team chest.</summary>
public sealed class ClubQuestRules : ClubEventRules
{
    public override GameEventType type => GameEventType.ClubQuest;

    public static int chestOf(Entry entry) => entry.plan.read<Plan>().rewardId;

    /// <summary>Each step is shown in time, and the last one at once. Beyond the goal there is nothing to show.</summary>
    public override void announce(CommandRequest request, ClubRun run, IEnumerable<ClubMember> scorers, string? except = null)
    {
        if (run.isAtGoal && run.formerTotal < run.shares.total)
            new Clubhouse(request).announce(run.club, except);
        else if (!run.isAtGoal)
            new Clubhouse(request).announce(run.club, except, isStep: true);
    }

    public override IEnumerable<int> check(EventPlan plan) => [plan.read<Plan>().rewardId];

    // The entry keeps the goal as its score, since the chest stays the player's when they leave the club.
    protected override void decide(Entry entry, ClubRun run)
    {
        if (!run.isAtGoal)
            return;
        entry.rewardId = chestOf(entry);
        entry.setScore(run.shares.total);
    }

    /// <summary>The quest's own part of the calendar.</summary>
    public sealed class Plan
    {
        public int rewardId { get; init; }
    }
}
