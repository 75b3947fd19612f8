using System.Numerics;
using Velmora.Game.Match3.Elements.Ingredients;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Feedback;
using Velmora.Game.Match3.Matching.Hints;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View.BirdHouses;
using Velmora.Game.Match3.View.Borders;
using Velmora.Game.Match3.View.Cells;
using Velmora.Game.Match3.View.Effects;
using Velmora.Game.Match3.View.Flights;
using Velmora.Game.Match3.View.Hints;
using Velmora.Game.Match3.View.Layers;
using Velmora.Game.Match3.View.Messages;
using Velmora.Game.Match3.View.Pencils;
using Velmora.Game.Match3.View.Pieces;
using Velmora.Game.Match3.View.Swaps;

namespace Velmora.Game.Match3.View;

/// <summary>
/// The field on the screen. It follows the levels of one controller, and uses the pictures of one level again for the next.
/// </summary>
public sealed class LevelView : Component, IFieldViews
{
    /// <summary>What side panels take where a scene has none yet, in world units.</summary>
    private const float USUAL_PANEL = 2.2f;

    private static readonly Shared<LevelView?> _shown = new(static () => null);

    private readonly List<CellViewComponent> _cells = [];
    private readonly List<SceneObject> _arrows = [];

    [Field] private CellsPool _cellsPool = null!;
    [Field] private SceneObject _pieceTemplate = null!;
    [Field] private SceneObject _arrowTemplate = null!;
    [Field] private Transform _cellsRoot = null!;
    [Field] private Transform _layersRoot = null!;
    [Field] private Transform _piecesRoot = null!;
    [Field] private RainbowEffectsPool _rainbowEffects = null!;
    [Field] private HintOutlineComponent _hintOutline = null!;
    [Field] private LevelFlyTargetViewHolder _flights = null!;
    [Field] private CurrencyLauncher _currencyLauncher = null!;

    private TemplatePool<EntityView> _piecesPool = null!;
    private LayerViews _layers = null!;
    private Vector2 _screenSize;

    /// <summary>
    /// Told the width that a field would like to have before it is placed, so that the panels can make room, or come near. Answers
    /// from where to where it is free, all in world units. A scene without panels keeps the usual room free.
    /// </summary>
    public Func<float, (float left, float right)>? makeRoom { get; set; }

    /// <summary>Raised for each tap on a cell and each swipe from it, with its direction.</summary>
    public event Action<Cell, GridPosition>? cellWasTouched;

    /// <summary>The root of the field that exists now, or null. A level is on the screen while it is active.</summary>
    public static SceneObject? current => _shown.value is { isDestroyed: false } view ? view.sceneObject : null;

    /// <summary>Lets things fly to the panels; the level screen tells it where those are.</summary>
    public FlyTargetsView flyTargets => LevelFlyTargetViewHolder.flyTargetsView!;

    /// <summary>Lets crystals fly to their counter; the level screen tells it where that is.</summary>
    public CurrencyLauncher currencyLauncher => _currencyLauncher;

    /// <summary>Whose levels are shown.</summary>
    public LevelController? controller { get; private set; }

    [Field] public EffectCreationHelper effectsCreator { get; private set; } = null!;

    /// <summary>The pictures of the cells of the running level.</summary>
    public IReadOnlyList<CellViewComponent> cells => _cells;

    /// <summary>Shows the levels of this controller from the next one on.</summary>
    public void initializeView(LevelController levelController)
    {
        controller = levelController;
        levelController.animationParameters = AnimationParameters.Instance;
        levelController.entityPool.views = this;
        levelController.switchView = new SwitchView(effectsCreator);
        levelController.matchView = new MatchView(effectsCreator);
        levelController.bonusView = new BonusView(effectsCreator, _rainbowEffects);
        levelController.elementView = new ElementView(this);
        var winView = new WinView(this);
        levelController.winView = winView;
        levelController.winFlowEnded += winView.onEnded;
        levelController.onLevelStarted += winView.onLevelStarted;
        World.current.find<ReshuffleView>(true)?.attach(levelController);
        if (levelController.hintManager is HintManager hints)
            (hints.hintOutlineComponent, hints.hintSwitchEffect, hints.doubleBonusHintSwitchEffect) =
                (_hintOutline, new HintSwitchEffect(), new DoubleBonusHintSwitchEffect());
        levelController.fieldClicklHandler.onFirstTouch += SoundHelper.playSelectSound;
        levelController.fieldClicklHandler.onTapResponse += static cell => SwitchView.viewOf(cell)?.answerTouch();
        cellWasTouched += levelController.cellTouchHandler;
        levelController.onLevelStarted += showLevel;
    }

    /// <summary>Lets the arrows below these cells stand in front of what darkens the field, and no others.</summary>
    public void lightArrows(List<Cell> cells)
    {
        foreach (var arrow in _arrows)
        {
            var isLit = cells.Exists(cell => cell.position - new Vector3(0, Cell.SIZE, 0) == arrow.transform.localPosition);
            foreach (var part in arrow.getAllInChildren<SpriteRenderer>())
                part.sortingLayer = isLit ? SortingLayer.UI : SortingLayer.DEFAULT;
        }
    }

    public void changeGameRootState(bool isActive) => sceneObject.setActive(isActive);

    /// <summary>The middle of the field, over which messages stand.</summary>
    public float getGameFieldXCenter() => transform.position.X;

    /// <summary>The picture of a cell, or null when it isn't shown.</summary>
    public static CellViewComponent? viewOf(Cell cell) => cell.view as CellViewComponent;

    public ICellView createCellView(Cell cell)
    {
        _shown.value = this;
        var view = _cellsPool.createCell(_cellsRoot);
        view.init(cell, effectsCreator);
        view.toucher.touchEvent += touchHandler;
        _cells.Add(view);
        return view;
    }

    public IModifierView? createModifierView(Cell cell, CellModifier modifier) => _layers.create(cell, modifier);

    public IEntityView createEntityView(Entity entity)
    {
        var view = _piecesPool.take();
        view.updateView(entity);
        return view;
    }

    public IModifierView? createCoverView(Entity entity, EntityModifier modifier) =>
        _layers.createCover((EntityView)entity.viewComponent!, entity, modifier);

    public void destroyView()
    {
        if (isDestroyed || _cells.Count == 0)
            return;
        foreach (var view in _cells)
        {
            view.toucher.touchEvent -= touchHandler;
            _cellsPool.returnCell(view);
        }
        _cells.Clear();
        // A piece that had left its cell was to go a moment later, by a clock that has stopped.
        for (var i = 0; i < _piecesRoot.childCount; i++)
            if (_piecesRoot.child(i).sceneObject is { activeSelf: true } left)
                left.get<EntityView>()!.free();
        _layers.clear();
        BirdHouseFlyHelper.instance?.clear();
        foreach (var arrow in _arrows)
            arrow.destroy();
        _arrows.Clear();
        _shown.value = null;
    }

    /// <summary>Puts the field between the side panels.</summary>
    public void setupLevelViewSizeAndPosiiton(LevelModel model)
    {
        var positioning = new LevelViewPositioning(findFreeRoom(model));
        positioning.calculateLevelViewCenterSizeScale(model, IngredientHelper.findExits(model));
        positioning.assignPositionAndScale(transform);
    }

    protected override void onCreated()
    {
        effectsCreator.launchCrystals =
            (bonus, amount) => _currencyLauncher.launch(viewOf(bonus.cell!)?.transform.position ?? bonus.cell!.position, amount);
        _piecesPool = new TemplatePool<EntityView>(_pieceTemplate, _piecesRoot);
        _layers = new LayerViews(_layersRoot, effectsCreator);
        _piecesPool.onMade = view => view.onFree = _piecesPool.giveBack;
    }

    protected override void onAfterFrame()
    {
        if (Screen.size == _screenSize || _cells.Count == 0)
            return;
        _screenSize = Screen.size;
        setupLevelViewSizeAndPosiiton(controller!.levelModel);
    }

    private void touchHandler(Cell touchedCell, GridPosition direction) => cellWasTouched?.Invoke(touchedCell, direction);

    private void showLevel()
    {
        var model = controller!.levelModel;
        var surroundings = controller.surroundings;
        var borders = new BordersHelper();
        borders.prepareAllNeededData(surroundings.loadLevel()?.levelComplexity ?? LevelComplexity.NORMAL, surroundings.isOneShotLevel,
            surroundings.isSpecialLevel);
        _flights.showLevel(controller);
        model.onTargetCollect += (_, _, target) => PencilView.onTargetCollect(model, target);
        foreach (var view in _cells)
            view.complete(borders, model);
        LayerViews.refreshAll(model);
        foreach (var exit in IngredientHelper.findExits(model))
            generateIngredientArrow().transform.localPosition = exit.position - new Vector3(0, Cell.SIZE, 0);
        setupLevelViewSizeAndPosiiton(model);
        changeGameRootState(true);
        effectsCreator.initialize();
        showAllEntities(model.getAllCells());
    }

    private SceneObject generateIngredientArrow()
    {
        var arrow = _arrowTemplate.copy(_cellsRoot);
        _arrows.Add(arrow);
        return arrow;
    }

    private static void showAllEntities(Cell[] allCells)
    {
        foreach (var cell in allCells)
        {
            cell.updateModifierPoolAnimatorStates();
            cell.entity?.entityWillAppear();
            cell.entity?.updateModiferAnimators();
        }
    }

    private Rect findFreeRoom(LevelModel model)
    {
        var seen = Camera.main?.worldRect ?? new Rect(-5, -5, 10, 10);
        var (left, right) = makeRoom?.Invoke(LevelViewPositioning.wantedWidth(model)) ?? (seen.x + USUAL_PANEL, seen.max.X - USUAL_PANEL);
        return new Rect(left, seen.y, right - left, seen.height);
    }
}
