using Velmora.Game.Clubs.Core;
using Velmora.Game.Clubs.Quest.Screens;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;

namespace Velmora.Game.Clubs.Quest.Flows;

/// <summary>Explains the quest before its chest is offered.</summary>
public sealed class ClubQuestMilestoneIntroFlow : AsyncEventFlow
{
    [InjectFromServiceLocator] private readonly IQuestInfoPopupApperanceController _info = null!;

    protected override Task run()
    {
        _info.showPopup();
        return Club.popups.getPopup<ClubQuestInfoPopup>(false).closed();
    }
}
