using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;

namespace Velmora.Game.Match3.Elements.Ingredients;

/// <summary>Knows which kinds of ingredients the goals of the level ask for. Without any, no ingredient comes or is collected.</summary>
public abstract class BaseIngredientComponent : BaseComponent
{
    private static readonly Target.CollectTypes[] _ingredients = [Target.CollectTypes.INGREDIENT_1, Target.CollectTypes.INGREDIENT_2];

    protected bool _isActing;

    /// <summary>One for each such goal, in the order of the goals.</summary>
    protected IngredientTypes[] _levelIngredientTypes = [];

    public override void initialize(ILevelController controller)
    {
        base.initialize(controller);
        preSetupFunction();
    }

    public void preSetupFunction()
    {
        var targets = model.targets;
        _levelIngredientTypes = targets == null
            ? []
            : [.. targets.getTargetsIndexByTypes(_ingredients).Select(key => targets.levelTargets[key].getIngredientType())];
        _isActing = _levelIngredientTypes.Length > 0;
    }
}
