/*
 * Draws a floor of one or two levels with two sets of border pieces, state1 below and state2 on
 * top. Both first drawing and later hits end in updateView, which compares the new hit points with
 * those shown before, lifts the upper surface off when it is lost, and fits each level to
 * neighbours that have it too.
 */
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View.Layers;

/// <summary>A floor with a second surface on top of the first where it takes two hits.</summary>
public abstract class TwoLevelViewComponent : SurfaceView
{
    private const int UPPER = 2;
    private const float LIFT_TIME = 0.2f;

    [Field] public RoundBackgroundComponent state1 { get; private set; } = null!;
    [Field] public RoundBackgroundComponent state2 { get; private set; } = null!;

    /// <summary>The hit points that are shown; 0 until it is first drawn.</summary>
    public int hp { get; private set; }

    protected abstract CellModifierTypes kModifierType { get; }

    public override void updateView(Cell cell, LevelModel levelModel, Modifier modifier, Action? animEndedCallback)
    {
        var before = hp;
        // More than two count as two, so going from 3 to 2 changes nothing, while 2 to 1 lifts the
        // upper surface.
        hp = Math.Min(modifier.hp, UPPER);
        if (before == UPPER && hp < UPPER)
            lift();
        var neighbours = levelModel.getAllNeighbourCells(cell);
        // The lower middle is left out while the upper surface covers it; its edges still join
        // every neighbour with at least one hit point.
        if (hp > 0)
            state1.setupBorders(ModifierViewUtils.findNeighbours(neighbours, 1, kModifierType) with { center = hp < UPPER });
        if (hp == UPPER)
            state2.setupBorders(ModifierViewUtils.findNeighbours(neighbours, UPPER, kModifierType));
        // Lets the neighbours refit their edges; refresh passes null here, so they do not call
        // back in turn.
        animEndedCallback?.Invoke();
    }

    /// <summary>What comes during play sprouts.</summary>
    protected override void setUp(Modifier modifier)
    {
        base.setUp(modifier);
        if (cell is { levelModel.isFieldCreated: true })
            animator?.play(ExpandableViewComponent.APPEAR_STATE);
    }

    protected override void comeLoose() => state1.setupBorders(HasNeigbourData.alone);

    private void lift()
    {
        state2.setupBorders(HasNeigbourData.alone);
        state2.transform.tweenScale(0, LIFT_TIME).ease(Ease.InQuad).onComplete(() => state2.sceneObject.setActive(false));
    }
}
