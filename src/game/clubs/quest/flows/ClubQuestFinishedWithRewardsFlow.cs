using Velmora.Game.Clubs.Quest.Screens;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Clubs.Quest.Flows;

/// <summary>Shows how the quest has ended, and offers its chest.</summary>
public sealed class ClubQuestFinishedWithRewardsFlow : AsyncEventFlow
{
    [InjectFromServiceLocator] private readonly IModel _model = null!;

    protected override Task run() => _model.getContext<ClubQuestFinishContext>(ClubQuestFinishContext.NAME)!.executeQuestFinishFlow();
}
