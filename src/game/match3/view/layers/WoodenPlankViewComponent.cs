using Velmora.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View.Layers;

/// <summary>One cell of a plank. The cells of a group look like one piece of wood, each with its own cracks.</summary>
public sealed class WoodenPlankViewComponent : ExpandableViewComponent
{
    private const int MAX_WOODEN_PLANK_HP = 5;

    [Field] private SpriteRenderer _hpState = null!;

    protected override void show(Modifier modifier)
    {
        base.show(modifier);
        _hpState.sprite = Sprites.load($"Textures/GameField/Cells/Modifiers/wooden_plank/wooden_plank_hp_{Math.Clamp(modifier.hp, 0, MAX_WOODEN_PLANK_HP)}");
    }

    protected override bool carries(Cell neighbour, Modifier modifier, int hp) =>
        neighbour.getModifierByType(CellModifierTypes.WOODEN_PLANK) is { group: { } group } && group == (modifier.group ?? 0);
}
