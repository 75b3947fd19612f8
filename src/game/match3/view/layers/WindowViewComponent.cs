using Velmora.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View.Layers;

/// <summary>A window over a piece. Windows side by side share one frame.</summary>
public sealed class WindowViewComponent : ExpandableViewComponent
{
    private const string PICTURES = "Textures/GameField/Entities/Modifiers/window_";

    [Field] private SpriteRenderer _pane = null!;

    /// <summary>How many panes there are to break.</summary>
    [Field] private int _centerStates = 3;

    /// <summary>The piece behind it, through whose cell the neighbours are found.</summary>
    public Entity? entity { get; set; }

    protected override void show(Modifier modifier)
    {
        refresh(modifier, entity?.cell);
        refreshNeighbours(modifier);
        var isOpenTulip = modifier.hp == 1 && entity?.isTulip() == true;
        _pane.sprite = Sprites.load(PICTURES + (isOpenTulip ? "tulip" : Math.Clamp(modifier.hp, 1, _centerStates).ToString()));
    }

    protected override void refreshNeighbours(Modifier modifier)
    {
        if (entity?.cell is not { } place)
            return;
        foreach (var neighbour in place.levelModel.getAllNeighbourCells(place).Values)
            if (neighbour?.entity?.getModifierByType(EntityModifierTypes.WINDOW) is { } window)
                window.modifierView?.refresh(window, neighbour);
    }

    protected override bool carries(Cell neighbour, Modifier modifier, int hp) =>
        neighbour.entity?.getModifierByType(EntityModifierTypes.WINDOW) is { } window && window.hp >= hp;
}
