using Velmora.Engine;
using Velmora.Game.App.Events;
using Velmora.Game.App.Registry;
using Velmora.Game.App.Session;

namespace Velmora.Game.Ui.Popups;

/// <summary>Shows and hides the popups that lie below it in the scene.</summary>
public class SimplePopupManager : Component, IPopupManager
{
    private readonly Dictionary<Type, BasePopup> _allPopups = [];
    private readonly List<BasePopup> _activePopups = [];
    private IEventManager? _eventManager;

    public event Action<BasePopup>? onStartShowingPopup;

    /// <summary>Whether any popup counts as showing.</summary>
    protected bool hasActivePopups => _activePopups.Count > 0;

    public virtual T? showPopup<T>() where T : BasePopup => (T?)showPopup(typeof(T));

    public virtual BasePopup? showPopup(Type popupType)
    {
        if (getPopup(popupType) is not { } popup || popup.isDestroyed)
            return null;
        signOnPopup(popup);
        popup.sceneObject.setActive(true);
        popup.closeCallback += onPopupClosed;
        onStartShowingPopup?.Invoke(popup);
        return popup;
    }

    public T? hidePopup<T>() where T : BasePopup
    {
        if (getPopup(typeof(T)) is not T popup)
            return null;
        unsignOnPopup(popup);
        popup.onCloseClicked();
        _eventManager?.invoke("hidePopup", popup);
        return popup;
    }

    public T? hidePopupImmediately<T>() where T : BasePopup
    {
        if (getPopup(typeof(T)) is not T popup)
            return null;
        onPopupClosed(popup);
        return popup;
    }

    public virtual T? getPopup<T>(bool createIfNotExistOnScene) where T : BasePopup => (T?)getPopup(typeof(T));

    public BasePopup? getPopup(Type popupType) => _allPopups.GetValueOrDefault(popupType);

    public bool isAnyPopupActive() => _activePopups.Exists(static popup => popup.isActiveAndEnabled);

    protected virtual void signOnPopup(BasePopup popup)
    {
    }

    protected virtual void unsignOnPopup(BasePopup popup)
    {
    }

    /// <summary>Takes a popup that came later; the first of a class stays.</summary>
    protected void register(BasePopup popup) => _allPopups.TryAdd(popup.GetType(), popup);

    protected virtual void onPopupClosed(BasePopup popup)
    {
        popup.closeCallback = (popup.closeCallback - onPopupClosed)!;
        _activePopups.Remove(popup);
        if (_activePopups.Count == 0)
            _eventManager?.invoke("allPopupsHidden");
    }

    protected override void onCreated()
    {
        foreach (var popup in sceneObject.getAllInChildren<BasePopup>(includeInactive: true))
            register(popup);
    }

    protected override void onEnabled()
    {
        _eventManager = GameSession.getServiceLocator()?.getService<IEventManager>();
        _eventManager?.addListener("hidePopup", onPopupHidden);
        _eventManager?.addListener("showPopup", onPopupShown);
    }

    protected override void onDisabled()
    {
        _eventManager?.removeListener("hidePopup", onPopupHidden);
        _eventManager?.removeListener("showPopup", onPopupShown);
    }

    private void onPopupShown(object? popup)
    {
        onStartShowingPopup?.Invoke((BasePopup)popup!);
        _activePopups.Add((BasePopup)popup!);
    }

    private void onPopupHidden(object? popup) => _activePopups.Remove((BasePopup)popup!);
}
