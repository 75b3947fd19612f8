using System.Numerics;
using Velmora.Engine;
using Velmora.Game.Core.Constants;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;
using Velmora.Game.Match3.View.Effects;

namespace Velmora.Game.Match3.View.Flights;

/// <summary>
/// Lets what counts for a goal fly from the field to its icon on the panel, and other things to where they belong. The
/// level screen says where that is; without one everything has arrived at once.
/// </summary>
public sealed class FlyTargetsView : Component
{
    /// <summary>What fly at once in a good cascade; more are made when they are needed.</summary>
    private const int READY_ITEMS = 24;

    /// <summary>What is hit together sets out one after another, so that each arrival is seen and heard.</summary>
    private const float PAUSE = 0.06f;
    private const float LONGEST_PAUSE = 0.5f;

    private readonly List<Sprite> _pencils = [];
    private readonly HashSet<FlyItem> _flying = [];

    [Field] private SceneObject _itemTemplate = null!;

    private TemplatePool<FlyItem> _items = null!;
    private long _lastFrame;
    private int _setOutTogether;
    private int _pencilColorIndex;

    /// <summary>The icon of a goal on the panel, by the goal's number.</summary>
    public Func<int, Transform?>? getGoalTarget;

    /// <summary>Where the counter of moves is in the world.</summary>
    public Func<Vector3>? GetLeftPanelMovesPosition;

    /// <summary>One more of a goal has reached the panel: the goal's number, and the name of its picture.</summary>
    public event Action<int, string>? TargetFlyEnded;

    /// <summary>What is on its way to a goal.</summary>
    public int flyingObjectsCount { get; private set; }

    /// <summary>A hit on the field counts for a goal.</summary>
    public void onTargetCollect(Cell cell, int targetType, Target target)
    {
        if (!target.canBeVisualizedAsFlownObject() || getGoalTarget?.Invoke(targetType) is not { } icon)
        {
            tellArrival(targetType, target);
            return;
        }
        flyingObjectsCount++;
        var (start, end) = (placeOf(cell), flat(icon.isRect ? new Vector3(icon.worldRect.center, 0) : icon.position));
        if (target.isStatue() || target.isSpecialItem())
        {
            var cells = findStatue(cell, target);
            // It lies over all of its cells, of which this is the first.
            if (cells != null && cell.levelModel.getCell(cells[^1]) is { } last)
                start = (start + placeOf(last)) / 2;
            var data = cells != null && target.isHiddenStatueTarget() ? StatueFlyData.find(cells) : new StatueFlyData(target.getView(), 0, 0);
            take().showAndFly(data.sprite, start, bendOf(start), end, AnimationParameters.Instance.TARGET_FLYING_SPEED, data.rotation, data.scale, item => arrive(item, targetType, target));
            return;
        }
        fly(target.isCollectable() && target.isPencil() ? nextPencil() : target.getView(), start, end, lightOf(target), item => arrive(item, targetType, target));
    }

    /// <summary>Moves fly to their counter.</summary>
    public void flyMoves(Entity entity, Action onArrived)
    {
        if (GetLeftPanelMovesPosition == null)
        {
            onArrived();
            return;
        }
        fly(Pieces.EntityPictures.find(entity), placeOf(entity.cell!), flat(GetLeftPanelMovesPosition()), Color.white, item =>
        {
            free(item);
            onArrived();
        });
    }

    /// <summary>Any picture flies from place to place in the world.</summary>
    public void fly(Sprite? sprite, Vector3 from, Vector3 to, Color light, Action<FlyItem> onArrived) =>
        fly(sprite, from, bendOf(from), to, AnimationParameters.Instance.TARGET_FLYING_SPEED, light, onArrived);

    /// <summary>The same towards a bend of the caller's own, at so many world units a second.</summary>
    public void fly(Sprite? sprite, Vector3 from, Vector3 past, Vector3 to, float speed, Color light, Action<FlyItem> onArrived)
    {
        var frame = World.current.clock.frame;
        (_lastFrame, _setOutTogether) = (frame, frame == _lastFrame ? _setOutTogether + 1 : 0);
        take().fly(sprite, from, past, to, speed, AnimationParameters.Instance, light, Math.Min(_setOutTogether * PAUSE, LONGEST_PAUSE), onArrived);
    }

    /// <summary>Everything is there at once.</summary>
    public void completeAll()
    {
        foreach (var item in _flying.ToArray())
            item.complete();
    }

    /// <summary>Gives back a picture that has arrived.</summary>
    public void free(FlyItem item)
    {
        _flying.Remove(item);
        _items.giveBack(item);
    }

    protected override void onCreated()
    {
        _items = new TemplatePool<FlyItem>(_itemTemplate, transform);
        _items.prepare(READY_ITEMS);
        // The first two of the atlas are the pencils in the cup.
        _pencils.AddRange(Sprites.loadAll("Textures/GameField/Cells/Modifiers/pencil_atlas").Skip(2).Take(4));
    }

    /// <summary>The player has left the level: nothing may hang in the air when the next one shows.</summary>
    protected override void onDisabled() => completeAll();

    private FlyItem take()
    {
        var item = _items.take();
        _flying.Add(item);
        return item;
    }

    private void arrive(FlyItem item, int targetType, Target target)
    {
        free(item);
        flyingObjectsCount--;
        tellArrival(targetType, target);
    }

    private void tellArrival(int targetType, Target target) => TargetFlyEnded?.Invoke(targetType, target.getView()?.name ?? "disposed_goal");

    private Vector3 bendOf(Vector3 start) => start + AnimationParameters.Instance.TARGET_BEZIER_CURVE_MIDLE_POINT;

    private Sprite? nextPencil() => _pencils.Count == 0 ? null : _pencils[_pencilColorIndex++ % _pencils.Count];

    private static List<GridPosition>? findStatue(Cell cell, Target target) =>
        target.hiddenStatuesTargetData?.Values.FirstOrDefault(cells => cells.Count > 0 && cells[0] == cell.positionInModel);

    private static Color lightOf(Target target) =>
        target.isCollectable() && ApplicationConstants.TARGET_GEM_COLORS.ContainsKey(target.collectGoal) ? GemScraps.lightOf(target.getGemColor()) : Color.white;

    private static Vector3 placeOf(Cell cell) => flat(LevelView.viewOf(cell)?.transform.position ?? cell.position);

    private static Vector3 flat(Vector3 place) => place with { Z = 0 };
}
