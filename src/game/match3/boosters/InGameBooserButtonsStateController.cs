namespace Velmora.Game.Match3.Boosters;

/// <summary>Knows the booster buttons of the level and which of them waits for its cell. No booster can be picked up yet, so none ever does.</summary>
public sealed class InGameBooserButtonsStateController : Component
{
    private IReadOnlyList<InGameBoosterButton> _boosterButtons = [];

    public bool isAnySelected => _boosterButtons.Any(button => button.isSelected);

    public void Init(IReadOnlyList<InGameBoosterButton> boosterButtons) => _boosterButtons = boosterButtons;

    /// <summary>Puts back whatever was picked up.</summary>
    public void resetState() => deselectAllButtons();

    public void deselectAllButtons()
    {
        foreach (var button in _boosterButtons)
            button.setSelected(false);
    }
}
