using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Economy.Store;

/// <summary>The shop.</summary>
public sealed class ShopPopup : UnclosablePopup, IAnimatedPopup
{
    [Field] private SceneObject? _spinner;

    /// <summary>Turns while the store is not ready.</summary>
    public void showSpinner() => _spinner?.setActive(true);

    public void hideSpinner() => _spinner?.setActive(false);
}
