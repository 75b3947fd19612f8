using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View.Pieces;

namespace Velmora.Game.Match3.View.Layers;

/// <summary>A window over a piece. Windows side by side share one frame.</summary>
public sealed class WindowViewComponent : ExpandableEntityViewComponent
{
    /// <summary>The pane for each hit point; the last stands for all above.</summary>
    [Field] public List<Sprite> centerStates { get; private set; } = [];

    /// <summary>The last pane before a tulip.</summary>
    [Field] public Sprite windowSpr { get; private set; } = null!;

    protected override EntityModifierTypes kModifierType => EntityModifierTypes.WINDOW;

    public override void onRemoved(Modifier modifier, float viewDestroyDelay)
    {
        base.onRemoved(modifier, viewDestroyDelay);
        // A win takes a tulip away with its unbroken window, and the next piece falls into the cell meanwhile.
        if (viewDestroyDelay > 0 && modifier.hp > 0 && entity!.isTulip())
            (entity!.viewComponent as EntityView)?.shrinkAway(viewDestroyDelay);
    }

    protected override void setUp(Modifier modifier)
    {
        showPane(modifier.hp);
        base.setUp(modifier);
    }

    protected override void show(Modifier modifier)
    {
        showPane(modifier.hp);
        base.show(modifier);
    }

    private void showPane(int hp) => parts.setSprite(RoundBackgroundComponent.EdgeTypes.CENTER,
        hp <= 1 && entity!.isTulip() ? windowSpr : centerStates[Math.Clamp(hp, 1, centerStates.Count) - 1]);
}
