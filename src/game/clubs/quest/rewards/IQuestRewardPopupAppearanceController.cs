namespace Velmora.Game.Clubs.Quest.Rewards;

/// <summary>Offers the team chest when the club has reached its goal.</summary>
public interface IQuestRewardPopupAppearanceController
{
    /// <summary>Ends when the gift has been collected, or the summary has closed without one.</summary>
    Task startRewardClaimMilestoneFlow();
}
