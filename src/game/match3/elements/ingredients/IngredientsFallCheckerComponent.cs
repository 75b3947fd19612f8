using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Elements.Ingredients;

/// <summary>
/// Collects ingredients: at catchers where the field has any, else in the lowest cell of their column. Without a goal
/// that asks for ingredients it does nothing.
/// </summary>
public sealed class IngredientsFallCheckerComponent : BaseComponent
{
    private ILevelController _controller = null!;
    private bool _isActing;
    private bool _isUseUngredientCatchers;
    private readonly List<Cell> _lowestCells = [];

    public override void initialize(ILevelController controller)
    {
        base.initialize(controller);
        _controller = controller;
        _isActing = model.targets?.levelTargets.Values.Any(target => target.isIngredient()) ?? false;
        if (!_isActing)
            return;
        _isUseUngredientCatchers = model.haveModifiersOfType(CellModifierTypes.INGREDIENT_CATCH);
        _lowestCells.Clear();
        for (var x = 0; x < model.levelSize.x; x++)
            if (model.getColumn(x) is [.., var lowest])
                _lowestCells.Add(lowest);
    }

    public void checkIngredientsFall()
    {
        if (!_isActing)
            return;
        if (_isUseUngredientCatchers)
            catchIngredientsAtIngredientCatchers();
        else
            catchIngredientsAtLowerRow();
    }

    /// <summary>Holds ingredients that were swapped onto a catcher until they are collected.</summary>
    public void checkIngredientsAfterSwitch(List<Cell> cellsToSwitch)
    {
        if (!_isActing || !_isUseUngredientCatchers)
            return;
        foreach (var cell in cellsToSwitch)
            if (cell.hasIngredient() && cell.hasModifier(CellModifierTypes.INGREDIENT_CATCH))
                cell.entity!.behaveComponent.setIsCatchedByIngredientCatcherFlag(true);
    }

    private void catchIngredientsAtIngredientCatchers()
    {
        foreach (var cell in model.getAllCells())
        {
            if (!cell.hasIngredient() || cell.hasEntityModifier())
                continue;
            var flags = cell.entity!.behaveComponent;
            if (cell.hasModifier(CellModifierTypes.INGREDIENT_CATCH))
                flags.setIsCatchedByIngredientCatcherFlag(true);
            if (flags.isCatchedByIngredientCatcher)
                collectIngredient(cell);
        }
    }

    /// <summary>An ingredient on a portal's entrance goes through it instead.</summary>
    private void catchIngredientsAtLowerRow()
    {
        foreach (var cell in _lowestCells)
            if (cell.hasIngredient() && !cell.hasEntityModifier()
                && (!cell.hasModifier(CellModifierTypes.PORTAL) || cell.portalAdditionalData is { isInType: false }))
                collectIngredient(cell);
    }

    private void collectIngredient(Cell cell)
    {
        model.collectIngredient(cell);
        _controller.matchView?.onIngredientCollected();
    }
}
