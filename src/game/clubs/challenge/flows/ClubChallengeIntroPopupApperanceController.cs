using Velmora.Game.Clubs.Challenge.Screens;
using Velmora.Game.Economy.Rewards.Popup;
using Velmora.Game.Events.Flows;
using Velmora.Game.Ui.Binding;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Clubs.Challenge.Flows;

/// <inheritdoc/>
public sealed class ClubChallengeIntroPopupApperanceController : IClubChallengeIntroPopupApperanceController
{
    private readonly ClubChallengeIntroPopupContext _introContext;
    private readonly Func<IPopupManager> _popupManager;
    private readonly OneTimeListeners _onPopupClosed = new();

    public ClubChallengeIntroPopupApperanceController(IModel model, Func<IPopupManager> popupManager)
    {
        (_introContext, _popupManager) = (new ClubChallengeIntroPopupContext(popupManager), popupManager);
        model.registerContext(ClubChallengeIntroPopupContext.NAME, _introContext);
    }

    public void showPopup(IEventFlow flow)
    {
        _introContext.showPopup();
        tellWhenClosed().forget();
    }

    public void subscribeOnPopupClosed(Action callback) => _onPopupClosed.add(callback);

    public void subscribeOnJoinBtnPressed(Action callback) => _introContext.subscribeOnJoinBtnPressed(callback);

    private async Task tellWhenClosed()
    {
        await _popupManager().getPopup<ClubChallengeIntroPopup>(false).closed();
        _onPopupClosed.notify();
    }
}
