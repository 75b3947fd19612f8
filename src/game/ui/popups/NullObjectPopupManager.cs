namespace Velmora.Game.Ui.Popups;

/// <summary>Stands in for the popups of a scene that has none.</summary>
public sealed class NullObjectPopupManager : IPopupManager
{
    public event Action<BasePopup>? onStartShowingPopup
    {
        add { }
        remove { }
    }

    public T? showPopup<T>() where T : BasePopup => null;

    public BasePopup? showPopup(Type popupType) => null;

    public T? hidePopup<T>() where T : BasePopup => null;

    public T? hidePopupImmediately<T>() where T : BasePopup => null;

    public T? getPopup<T>(bool createIfNotExistOnScene) where T : BasePopup => null;

    public BasePopup? getPopup(Type popupType) => null;

    public bool isAnyPopupActive() => false;
}
