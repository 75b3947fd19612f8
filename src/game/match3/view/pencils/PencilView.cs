using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;
using Velmora.Game.Match3.View.Layers;

namespace Velmora.Game.Match3.View.Pencils;

/// <summary>A cup of pencils. It can be hit for ever, so it stands empty once its pencils no longer count.</summary>
public sealed class PencilView : ModifierView
{
    [Field] private SpriteRenderer _renderer = null!;
    [Field] private Sprite _full = null!;
    [Field] private Sprite _empty = null!;

    /// <summary>Empties all cups of the field when the goal has its last pencil.</summary>
    public static void onTargetCollect(LevelModel model, Target target)
    {
        if (!target.isPencil() || !target.isCompleted)
            return;
        foreach (var cell in model.getAllCells())
            cell.updateModifierViewState(CellModifierTypes.PENCIL);
    }

    /// <summary>Asked for only by the end of the goal.</summary>
    public override void refresh(Modifier modifier, Cell? ownCell) => _renderer.sprite = _empty;

    protected override void setUp(Modifier modifier) => _renderer.sprite = _full;
}
