namespace Velmora.Game.Match3.Model;

/// <summary>The kind of an ingredient piece.</summary>
public enum IngredientTypes
{
    NONE = 0,
    INGREDIENT_1 = 1,
    INGREDIENT_2 = 2,
}
