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

    private ClubQuestPersistenceData saved => _progress.player.clubQuestData;

    private ClubQuestSummaryContext summary => model!.getContext<ClubQuestSummaryContext>(ClubQuestSummaryContext.NAME)!;

    public async Task executeQuestFinishFlow()
    {
        setAppearAfterWinPopupTrigger();
        await summary.present();
        noteFinish();
    }

    /// <summary>Shows the end of a quest in which the club fell short. Another may run by now.</summary>
    public async Task tellLoss(ClubQuestData loss)
    {
        setAppearAfterWinPopupTrigger();
        await summary.present(loss);
        saved.lossShownForId = loss.activeQuestId;
        if (saved.activeQuestId == loss.activeQuestId)
            noteFinish();
        _progress.saveSoon();
    }

    private void noteFinish()
    {
        saved.finishedPopupShown = true;
        _progress.saveSoon();
    }
}
