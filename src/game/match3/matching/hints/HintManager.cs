using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Matching.Hints;

/// <summary>Decides what of a hint is shown, and when it goes. Without a view only the pieces know of it.</summary>
public sealed class HintManager : IHintManager
{
    private readonly List<Cell> _combinationToShowHint = [];

    /// <summary>The pieces that play the tip animation.</summary>
    private readonly List<Entity> _tipping = [];

    private bool _hintEnabled = true;

    /// <summary>These three are attached by the level screen.</summary>
    public IHintOutlineComponent? hintOutlineComponent;
    public IHintSwitchEffect? hintSwitchEffect;
    public IHintSwitchEffect? doubleBonusHintSwitchEffect;

    /// <summary>The cells of the last hint, the target cell included.</summary>
    public IReadOnlyList<Cell> shownCells => _combinationToShowHint;

    public void setHintEnabled(bool enabled) => _hintEnabled = enabled;

    public void showHint(Combination hintCombination)
    {
        if (!_hintEnabled)
            return;
        var from = hintCombination.switchCell;
        var to = hintCombination.targetCell;
        if (from != null && to != null)
            (from.hasBonus() ? doubleBonusHintSwitchEffect : hintSwitchEffect)?.showHint(from, to);

        _tipping.RemoveAll(entity => entity.cell?.entity != entity);
        _combinationToShowHint.Clear();
        _combinationToShowHint.AddRange(hintCombination.cells);
        if (to != null && !_combinationToShowHint.Contains(to))
            _combinationToShowHint.Add(to);
        foreach (var cell in _combinationToShowHint)
            if (cell.entity is { } entity && cell != from && cell != to)
            {
                entity.changeAnimatorState(EntityAnimationTypes.TIP);
                _tipping.Add(entity);
            }
        hintOutlineComponent?.showHint(_combinationToShowHint);
    }

    public void hideHint(SwitchPair switchPair)
    {
        if (!_hintEnabled)
            return;
        hidePossiblePreviousHint(_combinationToShowHint);
        resetTip(switchPair.destinationCell);
        resetTip(switchPair.startCell);
        hideView();
    }

    public void hidePossiblePreviousHint(List<Cell> cells)
    {
        foreach (var cell in cells)
            resetTip(cell);
    }

    public void hidePossiblePreviousHint(Cell[] cells)
    {
        foreach (var cell in cells)
            resetTip(cell);
    }

    public void hideAllHints()
    {
        hideView();
        hidePossiblePreviousHint(_combinationToShowHint);
        _combinationToShowHint.Clear();
    }

    private void hideView()
    {
        hintOutlineComponent?.hideHint();
        hintSwitchEffect?.hideHint();
        doubleBonusHintSwitchEffect?.hideHint();
    }

    private void resetTip(Cell? cell)
    {
        if (cell?.entity is { } entity && _tipping.Remove(entity))
            entity.changeAnimatorState(EntityAnimationTypes.RESET_TIP);
    }
}
