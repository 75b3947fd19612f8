using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Elements.Ingredients;

/// <summary>
/// Collects ingredients: at catchers where the field has any, else in the lowest cell of their column. Without a goal
/// that asks for ingredients it does nothing.
/// </summary>
public sealed class IngredientsFallCheckerComponent : BaseIngredientComponent
{
    private ILevelController _controller = null!;
    private bool _isUseUngredientCatchers;

    /// <summary>For each column the lowest row with a cell.</summary>
    private int[] _lowerRowIndecies = [];

    public override void initialize(ILevelController controller)
    {
        base.initialize(controller);
        _controller = controller;
        if (!_isActing)
            return;
        _isUseUngredientCatchers = IngredientHelper.doesGameFieldContainIngredientCatcher(model);
        _lowerRowIndecies = GameFieldCalculationsHelper.getLowerFieldIndecies(model);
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
        for (var column = 0; column < _lowerRowIndecies.Length; column++)
            if (model.getCell(column, _lowerRowIndecies[column]) is { } cell && cell.hasIngredient() && !cell.hasEntityModifier()
                && (!cell.hasModifier(CellModifierTypes.PORTAL) || cell.portalAdditionalData is { isInType: false }))
                collectIngredient(cell);
    }

    private void collectIngredient(Cell cell)
    {
        model.collectIngredient(cell);
        _controller.matchView?.onIngredientCollected();
    }
}
