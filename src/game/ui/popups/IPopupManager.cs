namespace Velmora.Game.Ui.Popups;

/// <summary>The popups of a scene, each by its exact class.</summary>
public interface IPopupManager
{
    /// <summary>Raised when a popup starts to show, sometimes twice for the same showing.</summary>
    event Action<BasePopup> onStartShowingPopup;

    /// <summary>Shows the popup; null when the scene has none of that class.</summary>
    T? showPopup<T>() where T : BasePopup;

    BasePopup? showPopup(Type popupType);

    /// <summary>Closes the popup with its hide animation.</summary>
    T? hidePopup<T>() where T : BasePopup;

    /// <summary>No longer counts the popup as showing; the caller switches it off.</summary>
    T? hidePopupImmediately<T>() where T : BasePopup;

    /// <param name="createIfNotExistOnScene">Whether one that the scene makes only when it is needed is made now.</param>
    T? getPopup<T>(bool createIfNotExistOnScene) where T : BasePopup;

    BasePopup? getPopup(Type popupType);

    bool isAnyPopupActive();
}
