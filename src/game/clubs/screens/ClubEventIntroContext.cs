using Velmora.Game.Economy.Rewards.Popup;
using Velmora.Game.Events.Flows;
using Velmora.Game.Ui.Binding;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Clubs.Screens;

/// <summary>The commands of a popup that explains an event of the club.</summary>
public abstract class ClubEventIntroContext<TPopup> : DataContext where TPopup : BasePopup
{
    private readonly OneTimeListeners _onJoinedPressed = new();

    protected ClubEventIntroContext(Func<IPopupManager?> popupManager)
    {
        showPopup = () => popupManager()?.showPopup<TPopup>();
        closePopup = () => popupManager()?.hideIfOpen<TPopup>();
        this.setCommand("pressJoinBtn", () =>
        {
            _onJoinedPressed.notify();
            closePopup();
        });
    }

    public Action showPopup { get => getValue<Action>()!; private init => setValue(value); }

    public Action closePopup { get => getValue<Action>()!; private init => setValue(value); }

    /// <summary>Calls back at the next press of the button, and only then.</summary>
    public void subscribeOnJoinBtnPressed(Action callback) => _onJoinedPressed.add(callback);
}
