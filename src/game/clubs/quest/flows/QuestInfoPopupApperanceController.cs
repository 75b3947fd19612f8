using Velmora.Game.Clubs.Quest.Screens;
using Velmora.Game.Clubs.Screens.Popups;
using Velmora.Game.Economy.Rewards.Popup;
using Velmora.Game.Ui.Binding;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Clubs.Quest.Flows;

/// <inheritdoc/>
public sealed class QuestInfoPopupApperanceController : IQuestInfoPopupApperanceController
{
    private readonly GroupQuestInfoContext _context;
    private readonly Func<IPopupManager> _getPopupManager;
    private readonly OneTimeListeners _onPopupClosed = new();

    public QuestInfoPopupApperanceController(IModel model, Func<IPopupManager> getPopupManager)
    {
        (_context, _getPopupManager) = (new GroupQuestInfoContext(getPopupManager, model), getPopupManager);
        model.registerContext(GroupQuestInfoContext.NAME, _context);
    }

    public void showPopup()
    {
        _getPopupManager().getPopup<GroupScreen>(true)?.waitPopupClosing(() =>
        {
            _onPopupClosed.notify();
            _context.disableAutomaticFlow();
        });
        _context.type = 0;
        _context.setFlowType(false);
        _context.showPopup();
    }

    public void subscribeOnPopupClosed(Action action) => _onPopupClosed.add(action);

    public void subscribeOnJoinBtnPressed(Action action) => _context.subscribeOnJoinBtnPressed(action);

    public void gotoClubQuest() => _context.gotoClubQuest();
}
