using Velmora.Game.Account.Progress;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;
using Velmora.Game.Ui.Binding;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Clubs.Quest.Screens;

/// <summary>Shows the end of a quest, once.</summary>
public sealed class ClubQuestFinishContext : QuestPopupContext
{
    public const string NAME = "clubQuestFinish";

    [InjectFromServiceLocator] private readonly IPlayerPersistenceManager _progress = null!;

    public ClubQuestFinishContext(Func<IPopupManager> getPopupManager)
    {
        this.setCommand("showMePressed", static () => { });
        this.setCommand("gotItPressed", () => getPopupManager().hideIfOpen<ClubQuestFinishPopup>());
    }

    public async Task executeQuestFinishFlow()
    {
        setAppearAfterWinPopupTrigger();
        await model!.getContext<ClubQuestSummaryContext>(ClubQuestSummaryContext.NAME)!.present();
        _progress.player.clubQuestData.finishedPopupShown = true;
        _progress.saveSoon();
    }
}
