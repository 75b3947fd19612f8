namespace Velmora.Game.Clubs.Quest.Flows;

/// <summary>Shows how far the club came, in the same summary.</summary>
public sealed class ClubQuestExpiredWithNoRewardsFlow : ClubQuestFinishedWithRewardsFlow;
