using System.Numerics;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;
using Velmora.Game.Match3.View.Layers;

namespace Velmora.Game.Match3.View.Statues;

/// <summary>The item of a room that a special level is played for, as large as its nine cells allow.</summary>
public sealed class SpecialItemComponent : ModifierView
{
    /// <summary>In cells; it keeps a little clear of the pieces around it.</summary>
    private const float ROOM = 2.8f;

    /// <summary>It comes with a wrapped gift, which stays where no room offers anything.</summary>
    [Field] private SpriteRenderer _renderer = null!;

    protected override void setUp(Modifier modifier)
    {
        var goal = new Target { type = Target.Types.REMOVE, removeGoal = Target.RemoveTypes.SPECIAL_ITEM };
        var picture = _renderer.sprite = goal.getView() ?? _renderer.sprite!;
        var scale = ROOM * Cell.SIZE / Math.Max(picture.size.X, picture.size.Y);
        _renderer.transform.localScale = new Vector3(scale, scale, 1);
        _renderer.transform.localPosition = new Vector3(-_renderer.localBounds.center * scale, 0);
    }
}
