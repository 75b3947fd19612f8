using Velmora.Game.Level.Tutorial.Mask;
using Velmora.Game.Match3.Boosters;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View;

namespace Velmora.Game.Level.Boosters;

/// <summary>The boosters as they are seen on the field while they work: off until one is used.</summary>
public sealed class InGameBoosterInstances : Component
{
    [Field] private Hammer _hammerObj = null!;
    [Field] private Glove _gloveObj = null!;
    [Field] private Train _trainObj = null!;
    [Field] private Firework _fireworkObj = null!;

    private LevelController _level = null!;
    private ICellHighlighter? _boosterMaskCellHighlighter;
    private bool _isFieldTinted;

    private InGameBoosterInstance[] boostersOnField => [_hammerObj, _gloveObj, _trainObj, _fireworkObj];

    /// <summary>Works in every level that this controller plays.</summary>
    public void attach(LevelController level)
    {
        _level = level;
        _boosterMaskCellHighlighter = World.current.find<MaskCellHighlighter>(includeInactive: true);
        level.onLevelStarted += hideAll;
        level.onBoosterEnded += untintField;
    }

    /// <summary>Has the pictures of a booster's show read while the player aims.</summary>
    public void bringPictures(InGameBoosterTypes type) => find(type).bringPictures().forget();

    public void useInGameBooster(InGameBoosterTypes type, Cell cell, Cell? destinationCell)
    {
        if (!_level.canUseBooster || type == InGameBoosterTypes.HAMMER && cell.isHidden() || LevelView.viewOf(cell) is not { } view)
            return;
        _level.prepareForBooster();
        var booster = find(type);
        // Off and on begins it anew, also while the last use still fades.
        booster.hide();
        booster.transform.localScale = new(view.transform.worldScale, 1);
        booster.sceneObject.setActive(true);
        if (booster is LineBooster line)
            tintField(line.getTargets(cell));
        booster.showBoosterOnField(view.transform.position, cell, destinationCell);
    }

    protected override void onEnabled() => InGameBooserButtonsStateController.onUseIngameBooster += activateBooster;

    protected override void onDisabled()
    {
        InGameBooserButtonsStateController.onUseIngameBooster -= activateBooster;
        _gloveObj.hide();
    }

    private InGameBoosterInstance find(InGameBoosterTypes type) => Array.Find(boostersOnField, one => one.type == type)!;

    private void activateBooster(InGameBoosterTypes type, Cell cell, Cell? destinationCell) =>
        _level.activateBooster(type, cell, destinationCell);

    private void tintField(List<Cell> targets)
    {
        _isFieldTinted = true;
        _boosterMaskCellHighlighter?.highlightCells(targets);
    }

    private void untintField()
    {
        if (_isFieldTinted)
            _boosterMaskCellHighlighter?.disableHighlight();
        _isFieldTinted = false;
    }

    private void hideAll()
    {
        _isFieldTinted = false;
        foreach (var booster in boostersOnField)
            booster.hide();
    }
}
