using System.Numerics;
using Velmora.Game.Core.Sound;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Feedback;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View.Borders;
using Velmora.Game.Match3.View.Effects;
using Velmora.Game.Match3.View.Pieces;

namespace Velmora.Game.Match3.View.Cells;

/// <summary>The picture of one cell: its ground, walls and frame, and what is seen when something on it is hit.</summary>
public sealed class CellViewComponent : Component, ICellView
{
    private const float BURST_TIME = 1;

    [Field] private Toucher _toucher = null!;
    [Field] private SpriteRenderer _ground = null!;

    /// <summary>Laid like a chessboard.</summary>
    [Field] private List<Sprite> _grounds = [];

    [Field] private SceneObject _destroyEffectParent = null!;
    [Field] private ParticleEffect _particelEffect = null!;
    [Field] private SceneObject _selection = null!;
    [Field] private SceneObject _gliderGoal = null!;
    [Field] private SceneObject _inGameBoosterTint = null!;
    [Field] private SpriteRenderer _gemDestroySprite = null!;

    /// <summary>Gives depth to a hole of one cell, which with its frame alone would pass for a tile.</summary>
    [Field] private SceneObject _holeBelow = null!;

    private CellWallsView _walls = null!;
    private CellBorders _borders = null!;
    private EffectCreationHelper _effects = null!;
    private Action _hideDestroySprite = null!;
    private float _burstLeft;

    public Toucher toucher => _toucher;

    /// <summary>The cell that is shown.</summary>
    public Cell cell { get; private set; } = null!;

    public void init(Cell shownCell, EffectCreationHelper effects)
    {
        cell = shownCell;
        _effects = effects;
        _toucher.cell = shownCell;
        sceneObject.name = $"Cell_{shownCell.positionInModel.x}_{shownCell.positionInModel.y}";
        transform.localPosition = shownCell.position;
        _ground.sprite = _grounds[(shownCell.positionInModel.x + shownCell.positionInModel.y) % _grounds.Count];
        _walls ??= new CellWallsView(transform);
        _borders ??= new CellBorders(transform);
        _hideDestroySprite ??= () => _gemDestroySprite.sceneObject.setActive(false);
    }

    /// <summary>Draws what depends on the finished field.</summary>
    public void complete(BordersHelper borders, LevelModel model)
    {
        _walls.show(cell);
        _borders.setup(borders, model.getAllNeighbourCells(cell));
        var (x, y) = (cell.positionInModel.x, cell.positionInModel.y + 1);
        _holeBelow.setActive(model.getCell(x, y) == null && model.getCell(x - 1, y) != null && model.getCell(x + 1, y) != null
            && model.getCell(x, y + 1) != null);
    }

    public void setSelected(bool selected) => _selection.setActive(selected);

    public void tintView(bool tinted) => _inGameBoosterTint.setActive(tinted);

    public void showGliderTargetEffect() => _gliderGoal.setActive(true);

    public void hideGliderTargetEffect() => _gliderGoal.setActive(false);

    public void setDestroyEffectGem(bool empty)
    {
        if (empty || cell.entity is not { } entity || !entity.isGem())
            return;
        stopTween();
        var piece = _gemDestroySprite.transform;
        _gemDestroySprite.sprite = EntityPictures.find(entity);
        _gemDestroySprite.color = Color.white;
        piece.position = placeOf(entity);
        piece.localScale = Vector3.One;
        _gemDestroySprite.sceneObject.setActive(true);
        _gemDestroySprite.tweenAlpha(0, 0.3f).ease(Ease.InCirc);
        piece.tweenScale(1.25f, 0.075f).ease(Ease.OutSine);
        piece.tweenScale(0.1f, 0.225f).ease(Ease.InOutCubic).delay(0.075f).onComplete(_hideDestroySprite);
    }

    public void changeCellsEntityHP()
    {
        var entity = cell.entity!;
        SoundHelper.playDestroyEntitySound(entity.entityType);
        // A ball has changed its colour too.
        if (entity.hp > 0)
        {
            entity.updateView();
            entity.changeAnimatorState(EntityAnimationTypes.DESTROY);
        }
        _effects.showEntityHit(cell);
    }

    public void showDamageEntityEffect()
    {
        var entity = cell.entity!;
        _effects.showEntityDestroyed(cell, entity);
        if (entity.isBonus() || _destroyEffectParent.activeSelf)
            return;
        setupDestroyEffectColor();
        _destroyEffectParent.transform.position = placeOf(entity);
        _destroyEffectParent.setActive(true);
        _burstLeft = BURST_TIME;
    }

    public void onWallDestroyed(Directions side, bool isSeen)
    {
        _walls.remove(side);
        SoundManager.play(SoundKeys.WALL_DESTROY);
        if (isSeen)
            _effects.createWallDestroyEffect(cell, side).simpleApplyEffect();
    }

    public void showBonusAppear(BonusTypes bonus) => _effects.showBonusAppear(cell, bonus);

    public void clearView()
    {
        stopTween();
        foreach (var passing in (SceneObject[])[_destroyEffectParent, _selection, _gliderGoal, _inGameBoosterTint,
            _gemDestroySprite.sceneObject])
            passing.setActive(false);
        _walls.clear();
        _borders.clear();
        _toucher.cell = null;
    }

    public void stopTween()
    {
        Tween.killAll(_gemDestroySprite);
        Tween.killAll(_gemDestroySprite.transform);
    }

    protected override void onFrame()
    {
        if (_destroyEffectParent.activeSelf && (_burstLeft -= World.current.clock.deltaTime) <= 0)
            _destroyEffectParent.setActive(false);
    }

    private void setupDestroyEffectColor() => _particelEffect.startColor = GemScraps.lightOf(cell.entity!.gemColor);

    private Vector3 placeOf(Entity entity) => (entity.viewComponent as EntityView)?.transform.position ?? transform.position;
}
