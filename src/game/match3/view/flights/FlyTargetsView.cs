using System.Numerics;
using Velmora.Game.Core.Constants;
using Velmora.Game.Core.Tasks;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;

namespace Velmora.Game.Match3.View.Flights;

/// <summary>
/// Lets what counts for a goal fly from the field to its icon on the panel, and houses the other flights that leave the
/// field or come to it. The level screen says where its icons and counters are.
/// </summary>
public sealed partial class FlyTargetsView : Component
{
    public const int pathSegmentsCount = PathFlight.PATH_POINTS;

    private const int GOALS = 3;

    private readonly List<TargetData> _goals = new(GOALS);
    private readonly List<Sprite> _pencils = [];
    private readonly FlyTargetsViewStatueHelper _statueHelper = new();
    private readonly Vector3[] _path = new Vector3[pathSegmentsCount];

    private FlightPool<FlyTarget>? _flyTargets;
    private FlyTargetViewFakeBonusHelper _bonusHelper = null!;
    private int _pencilColorIndex;

    /// <summary>The icon of a goal on the panel, by the goal's number.</summary>
    public Func<int, Transform>? getGoalTarget;

    /// <summary>Where the counter of moves is in the world.</summary>
    public Func<Vector3>? GetLeftPanelMovesPosition;

    /// <summary>One more of a goal has reached the panel: the goal's number, and the name of its picture.</summary>
    public event Action<int, string>? TargetFlyEnded;

    /// <summary>What is on its way to a goal. Every report lowers it, also one of something that didn't fly.</summary>
    public int flyingObjectsCount { get; private set; }

    /// <summary>Lays all paths: set its help points right before each.</summary>
    public Bezier bezier { get; } = new();

    public FlyAdditinalMovesHelper movesHelper { get; private set; } = null!;

    /// <summary>Makes all that will ever fly: one picture for each cell of such a field, and the pools of the other flights.</summary>
    public void initialize(LevelSize levelSize)
    {
        _flyTargets = new FlightPool<FlyTarget>(Resources.load<SceneObject>("Prefabs/GameScene/Flights/fly_target")!, transform,
            item => item.ItemFlyEnded += onTargetFlyEnded);
        _flyTargets.prepare(levelSize.x * levelSize.y);
        onlyCurrencyInitialize();
        _bonusHelper = sceneObject.add<FlyTargetViewFakeBonusHelper>();
        _bonusHelper.init();
        movesHelper = sceneObject.add<FlyAdditinalMovesHelper>();
        movesHelper.init();
        initWinBonusTrails();
        // The first two of the atlas are the cup.
        _pencils.AddRange(Sprites.loadAll(ApplicationConstants.CELLS_MODIFIERS_FOLDER + "pencil_atlas").Skip(2).Take(4));
    }

    /// <summary>Reads the icons of a level that begins. What still flies belongs to the last one, and is never reported.</summary>
    public void setupTargetData()
    {
        _flyTargets!.items.ForEach(static item => item.sceneObject.setActive(false));
        flyingObjectsCount = 0;
        _goals.Clear();
        for (var index = 0; index < GOALS && getGoalTarget != null; index++)
        {
            var icon = getGoalTarget(index);
            _goals.Add(new TargetData(icon, icon.sceneObject.get<Image>()?.sprite));
        }
    }

    /// <summary>A hit on the field counts for a goal.</summary>
    /// <param name="cellPositions">The cell that was hit.</param>
    /// <param name="startPosition">Where that cell is in the world.</param>
    /// <param name="targetType">The number of the goal.</param>
    /// <param name="target">The goal.</param>
    public void onTargetCollect(GridPosition cellPositions, Vector3 startPosition, int targetType, Target target)
    {
        if (target.canBeVisualizedAsFlownObject() && sceneObject.isActive)
            launchViewToTarget(cellPositions, startPosition.flat(), targetType, target);
        else
            onTargetFlyEnded(targetType);
    }

    /// <summary>The next path leaves this place as all flights to the panels do.</summary>
    public void setupBezierControlPoints(Vector3 startPosition) =>
        bezier.pullTowards(startPosition + AnimationParameters.Instance.TARGET_BEZIER_CURVE_MIDLE_POINT);

    /// <summary>A train of lights runs to where a bonus comes into the field.</summary>
    public void showBonusApperanceOnField(Vector3 startPosition, Vector3 endPosition) => _bonusHelper.show(startPosition, endPosition);

    /// <summary>The player has skipped the win or left the level: everything is there at once, and nothing hangs in the air.</summary>
    protected override void onDisabled() => _flyTargets?.items.ForEach(static item => item.complete());

    private void launchViewToTarget(GridPosition cellPosition, Vector3 position, int targetType, Target target)
    {
        if (targetType >= _goals.Count || getFreeObjectFromPool() is not { } item)
            return;
        flyingObjectsCount++;
        var statue = target.isSpecialItem() ? _statueHelper.chooseSpecialItemData(cellPosition, target, _goals[targetType].sprite)
            : target.isStatue() ? _statueHelper.chooseStatueData(cellPosition, target)
            : null;
        if (statue is { } flyData)
        {
            // The field is scaled to fit between the panels.
            var start = _statueHelper.setupStatueStartpositionDueToSpriteNewPivot(position,
                flyData with { spriteShifts = flyData.spriteShifts * transform.worldScale });
            item.startStatueFly(buildPath(start, targetType), flyData, targetType);
        }
        else
        {
            item.startFlyByPathToTarget(buildPath(position, targetType), getSpriteForTarget(targetType, target), targetType, target);
        }
    }

    private Vector3[] buildPath(Vector3 position, int targetType)
    {
        setupBezierControlPoints(position);
        return bezier.getPath(position, _goals[targetType].transComp.position.flat(), _path);
    }

    private Sprite? getSpriteForTarget(int targetType, Target target)
    {
        if (!target.isPencil() || _pencils.Count == 0)
            return _goals[targetType].sprite;
        var pencil = _pencils[_pencilColorIndex];
        _pencilColorIndex = (_pencilColorIndex + 1) % _pencils.Count;
        return pencil;
    }

    /// <summary>One whose sparks still fade is taken only when there is no other.</summary>
    private FlyTarget? getFreeObjectFromPool() => _flyTargets!.findResting() ?? _flyTargets.items.Find(static item => !item.isFlying);

    private void onTargetFlyEnded(int targetType)
    {
        TargetFlyEnded?.Invoke(targetType, (targetType < _goals.Count ? _goals[targetType].sprite?.name : null) ?? "disposed_goal");
        flyingObjectsCount = Math.Max(flyingObjectsCount - 1, 0);
    }
}
