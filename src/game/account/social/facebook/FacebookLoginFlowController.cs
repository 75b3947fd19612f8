/*
 * Watches the day count to announce whether the login is unlocked, and queues the offer with the
 * conflict resolver when the triggerpoint fires. The resolver is handed offer() as the flow to
 * run; it shows the popup, waits until that has gone and then reports the end. The unlock and the
 * offer share MIN_FCD, while MAX_FCD limits the offer alone.
 */
using Velmora.Game.Account.Cohorts;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Conflicts;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Account.Social.Facebook;

/// <inheritdoc cref="IFacebookLoginFlowController"/>
public sealed class FacebookLoginFlowController : IFacebookLoginFlowController
{
    private const int MIN_FCD = 2;
    private const int MAX_FCD = 6;

    private readonly IServiceLocator _services;
    private readonly IFCDMonitor _days;

    public FacebookLoginFlowController(IServiceLocator services)
    {
        _services = services;
        _days = services.getService<IFCDMonitor>();
        _days.onGetFCD += day => onLoginLockStatusChanged?.Invoke(day >= MIN_FCD);
        new FacebookLoginPopupTriggerpoint(services, MIN_FCD, MAX_FCD).fulfilled +=
            () => services.getService<IEventFlowConflictResolver>().enqueueFlow(EventFlowTypes.FacebookLogin, () => offer().forget());
    }

    public event Action<bool>? onLoginLockStatusChanged;

    public bool isLoginUnlocked() => _days.currentFCD >= MIN_FCD;

    private async Task offer()
    {
        // With no context or no popup the wait is skipped, yet flowEnded below is still reached.
        if (_services.getService<IModel>().getContext<FacebookContext>(FacebookContext.Name)?.showFBLoginPopup() is { } popup)
            await Delay.until(() => !exists(popup) || !popup.IsActiveOnScene);
        _services.getService<IEventFlowConflictResolver>().flowEnded(EventFlowTypes.FacebookLogin);
    }
}
