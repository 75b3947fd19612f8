using System.Numerics;
using Velmora.Game.Core.Constants;
using Velmora.Game.Core.Sound;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;
using Velmora.Game.Match3.View.Layers;

namespace Velmora.Game.Match3.View.ColoredWalls;

/// <summary>A trellis with a plate that says which gems open it, and how many.</summary>
public sealed class ColoredWallView : ModifierView
{
    private const string GEM_ARRIVED_TRIGGER = "gem";
    internal const string PICTURES = ApplicationConstants.CELLS_MODIFIERS_FOLDER + "colored_wall_";

    /// <summary>In cells; a larger trellis is put together from several panels.</summary>
    private const int LARGEST_PANEL = 4;

    [Field] private ColoredWallTargetComponent _plate = null!;
    [Field] private Transform _targetIcon = null!;

    private Target _target = null!;

    /// <summary>Lets the gems that count for this wall fly to <see cref="targetIconPosition"/>.</summary>
    public IFlyTargetController flyTargetController { get; private set; } = null!;

    /// <summary>Where the gem on the plate is in the world.</summary>
    public Vector3 targetIconPosition => _targetIcon.position;

    /// <summary>Lets a gem fly from a place in the world to the plate.</summary>
    public void attract(Vector3 from, float seconds)
    {
        if (sceneObject.isActive)
            flyTargetController.start(from, targetIconPosition, _target, seconds);
    }

    /// <summary>A gem has arrived.</summary>
    public override void refresh(Modifier modifier, Cell? ownCell)
    {
        _plate.setTargetCounter(((CellModifier)modifier).gemsMissing);
        animator?.setTrigger(GEM_ARRIVED_TRIGGER);
        SoundManager.play(SoundKeys.GEM_SELECT);
    }

    protected override void setUp(Modifier modifier)
    {
        flyTargetController = new FlyTargetController(this);
        foreach (var (x, width) in split(modifier.size.x))
            foreach (var (y, height) in split(modifier.size.y))
            {
                var panel = new SceneObject("panel", transform).add<SpriteRenderer>();
                panel.sprite = Sprites.load($"{PICTURES}{width}{height}");
                panel.transform.localPosition = new Vector3(x, y, 0) * Cell.SIZE;
            }
        _plate.sceneObject.setActive(modifier.coloredWallTarget != null);
        if (modifier.coloredWallTarget is not { } goal)
            return;
        _target = new Target { type = (Target.Types)goal.type, collectGoal = (Target.CollectTypes)goal.subtype, countOnStart = goal.limit };
        _plate.setTarget(_target);
    }

    /// <summary>The panels along one side, as even as can be: where the middle of each lies from that of all, and its length.</summary>
    private static IEnumerable<(float middle, int length)> split(int cells)
    {
        var count = (cells + LARGEST_PANEL - 1) / LARGEST_PANEL;
        for (var i = 0; i < count; i++)
        {
            var (from, to) = (cells * i / count, cells * (i + 1) / count);
            yield return ((from + to - cells) / 2f, to - from);
        }
    }
}
