using Velmora.Game.Clubs.Quest.Screens;
using Velmora.Game.Core.Registry;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Clubs.Quest.Rewards;

/// <inheritdoc/>
public sealed class QuestRewardPopupAppearanceController : IQuestRewardPopupAppearanceController
{
    [InjectFromServiceLocator] private readonly IModel _model = null!;

    public Task startRewardClaimMilestoneFlow()
    {
        var summary = _model.getContext<ClubQuestSummaryContext>(ClubQuestSummaryContext.NAME)!;
        summary.setAppearAfterWinPopupTrigger();
        return summary.present();
    }
}
