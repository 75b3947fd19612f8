namespace Velmora.Game.Ui.Popups;

public static class PopupManagerExtension
{
    public static bool isPopupActive<T>(this IPopupManager? popupManager) where T : BasePopup =>
        popupManager?.getPopup<T>(false) is { IsActiveOnScene: true };

    /// <summary>Ends when the popup is switched off; at once when there is none.</summary>
    public static IEnumerator<Wait> awaitPopupClosingRoutine<T>(this IPopupManager popupManager) where T : BasePopup
    {
        if (popupManager.getPopup<T>(true) is not { } popup)
            yield break;
        var hasClosed = false;
        popup.waitPopupClosing(() => hasClosed = true);
        while (!hasClosed)
            yield return Wait.frame;
    }
}
