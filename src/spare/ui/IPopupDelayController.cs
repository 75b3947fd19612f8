namespace Velmora.Spare.Ui;

/// <summary>
/// Shows a popup in a moment, but never while the player unpacks a box or chooses how a piece of furniture looks. Nothing
/// shows one this way today.
/// </summary>
public interface IPopupDelayController
{
    void showWithDelay(Action show);
}
