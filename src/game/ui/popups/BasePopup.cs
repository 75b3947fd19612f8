using Velmora.Game.App.Events;
using Velmora.Game.App.Registry;
using Velmora.Game.App.Session;
using Velmora.Game.Core.Sound;

namespace Velmora.Game.Ui.Popups;

/// <summary>
/// A panel or screen that covers part of the scene. It lies switched off below the scene's popup manager; switching it on
/// shows it. Its animator plays "Hide" and then calls <see cref="hiddingComplete"/>, which switches it off.
/// </summary>
public abstract class BasePopup : Component, IPopup
{
    public const float kCloseDelay = 0.8f;

    /// <summary>What a tap beside the panel does; made by <see cref="setBackgroundBehavior"/>.</summary>
    protected IPopupBackgroundBehavior? _popupBackgroundBehavior;

    private readonly List<Action?> _onDisableListeners = [];
    private readonly List<Action?> _onEnableListeners = [];
    private readonly List<Action> _appearanceListeners = [];
    private Animator? _animComponent;

    /// <summary>Raised first, each time the popup is switched on.</summary>
    public event Action? showCallback;

    // Listeners add their callback to what is there.
    public Action successCallback { get; set; } = () => { };

    public Action<BasePopup> closeCallback { get; set; } = _ => { };

    public Action hiddingCompleteCallback { get; set; } = () => { };

    public Action onAppearanceComplete { get; set; } = () => { };

    public Action<BasePopup> showShopPopup { get; set; } = _ => { };

    public Action<BasePopup> showFakeWalletBar { get; set; } = _ => { };

    public Action<BasePopup> hideFakeWalletBar { get; set; } = _ => { };

    /// <summary>Whether the popup is switched on, whatever lies above it.</summary>
    public bool IsActiveOnScene => sceneObject.activeSelf;

    public virtual void setContentData()
    {
    }

    public virtual void appearanceComplete()
    {
        onAppearanceComplete();
        var listeners = _appearanceListeners.ToArray();
        _appearanceListeners.Clear();
        foreach (var listener in listeners)
            listener();
    }

    /// <summary>The end of the hide animation.</summary>
    public virtual void hiddingComplete()
    {
        events?.invoke("hidePopup", this);
        sceneObject.setActive(false);
        hiddingCompleteCallback();
    }

    public virtual void playAppearanceSoundEffect() => SoundManager.play(UISoundKeys.POP_UP_OPEN);

    public virtual void playHiddingSoundEffect() => SoundManager.play(UISoundKeys.POP_UP_CLOSE);

    public virtual void onSuccessClicked()
    {
        successCallback();
        hide();
    }

    public virtual void onCloseClicked()
    {
        playHiddingSoundEffect();
        closeDispatch();
        hide();
    }

    public virtual void closeDispatch() => closeCallback(this);

    public void successDispatch() => successCallback();

    /// <summary>Calls back once, when the popup is next switched off.</summary>
    public void waitPopupClosing(Action? onPopupClosed) => _onDisableListeners.Add(onPopupClosed);

    /// <summary>Ends when the popup is next switched off.</summary>
    public Task waitPopupHidingAsync()
    {
        // Whoever waits may show the popup again, which can't be done while it is being switched off.
        var source = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        waitPopupClosing(() => source.TrySetResult());
        return source.Task;
    }

    /// <summary>Calls back once, when the popup is next switched on.</summary>
    public void waitPopupOpening(Action? onPopupOpened) => _onEnableListeners.Add(onPopupOpened);

    public void unsubscribeFromOpenning(Action? callback) => _onEnableListeners.Remove(callback);

    /// <summary>Calls back once, when the popup has next appeared.</summary>
    public void waitUntilShows(Action complete) => _appearanceListeners.Add(complete);

    protected abstract void setBackgroundBehavior();

    protected static IEnumerator<Wait> startActionWithDelay(float delay, Action action)
    {
        yield return Wait.seconds(delay);
        action();
    }

    protected override void onCreated() => _animComponent = get<Animator>();

    protected override void onFirstFrame()
    {
        setBackgroundBehavior();
        _popupBackgroundBehavior?.execute(this);
    }

    protected override void onEnabled()
    {
        showCallback?.Invoke();
        callAll(_onEnableListeners);
        events?.invoke("showPopup", this);
        playAppearanceSoundEffect();
        run(fillAfterLogin());
    }

    protected override void onDisabled() => callAll(_onDisableListeners);

    protected override void onDestroyed() => _popupBackgroundBehavior?.dispose();

    protected static IEventManager? events =>
        GameSession.getServiceLocator() is { } services && services.hasService<IEventManager>() ? services.getService<IEventManager>() : null;

    private static void callAll(List<Action?> listeners)
    {
        var called = listeners.ToArray();
        listeners.Clear();
        foreach (var listener in called)
            listener?.Invoke();
    }

    private void hide()
    {
        if (_animComponent != null)
            _animComponent.setTrigger("Hide");
        else
            sceneObject.setActive(false);
    }

    private IEnumerator<Wait> fillAfterLogin()
    {
        while (GameSession.Instance is not { isAuthProcessComplete: true })
            yield return Wait.frame;
        setContentData();
    }
}
