using Velmora.Game.Match3.Elements;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Targets;

/// <summary>One goal of the running level: what is to be collected or removed, how much of it, and how much is done.</summary>
public sealed partial class Target
{
    public Types type;

    /// <summary>The goal of a target that collects, else NONE.</summary>
    public CollectTypes collectGoal;

    /// <summary>The goal of a target that removes, else NONE.</summary>
    public RemoveTypes removeGoal;

    /// <summary>For statues and special items: the cells that each of them covers.</summary>
    public Dictionary<int, List<GridPosition>>? hiddenStatuesTargetData;

    public int currentCount;
    public int limitCount;
    public int possibleLevelCount;

    /// <summary>The limit with which the level began.</summary>
    public int countOnStart;

    /// <summary>With how many colours the level is played.</summary>
    public int colorLimit;

    /// <summary>Measures <see cref="percentage"/>; set by the goals of the level, which know the field.</summary>
    public Func<Types, Target, float>? getPercentage;

    /// <summary>How far the goal has come: 0 to 1 of their way for ingredients, 0 to 100 for everything else.</summary>
    public float percentage => getPercentage?.Invoke(type, this) ?? 0;

    /// <summary>A target that has gone past its limit is not complete.</summary>
    public bool isCompleted => currentCount == limitCount;

    /// <summary>What is left to do.</summary>
    public int getTargetCount() => limitCount - currentCount;

    public string getTypeName() => type + "->" + (isCollectable() ? collectGoal : removeGoal);

    public bool isCollectable() => type == Types.COLLECT;

    public bool isRemovable() => type == Types.REMOVE;

    public bool isGemCollect() => collectGoal is >= CollectTypes.RED_GEM and <= CollectTypes.MULTICOLOR_GEM;

    public GemColors getGemColor() => isGemCollect() ? (GemColors)collectGoal : GemColors.NONE;

    public bool isBonusCollect() => collectGoal is >= CollectTypes.ROCKET and <= CollectTypes.RAINBOW;

    public BonusTypes getBonusType() => collectGoal switch
    {
        CollectTypes.ROCKET => BonusTypes.ROCKET_V,
        CollectTypes.JET => BonusTypes.GLIDER,
        CollectTypes.BOMB => BonusTypes.BOMB,
        CollectTypes.RAINBOW => BonusTypes.RAINBOW,
        _ => BonusTypes.NONE,
    };

    public bool isRocketCollect() => collectGoal == CollectTypes.ROCKET;

    public bool isIngredient() => collectGoal is CollectTypes.INGREDIENT_1 or CollectTypes.INGREDIENT_2;

    public IngredientTypes getIngredientType() => collectGoal switch
    {
        CollectTypes.INGREDIENT_1 => IngredientTypes.INGREDIENT_1,
        CollectTypes.INGREDIENT_2 => IngredientTypes.INGREDIENT_2,
        _ => IngredientTypes.NONE,
    };

    public bool isCookie() => collectGoal == CollectTypes.COOKIE;

    public bool isCrystal() => isCollectable() && isCrystals();

    /// <summary>Whether it asks for crystals, whatever its kind.</summary>
    public bool isCrystals() => collectGoal == CollectTypes.CRYSTAL;

    public bool isBall() => collectGoal == CollectTypes.BALL;

    public bool isCandle() => collectGoal == CollectTypes.CANDLE;

    public bool isPencil() => collectGoal == CollectTypes.PENCIL;

    public bool isTulip() => removeGoal == RemoveTypes.TULIP;

    public bool isNut() => removeGoal == RemoveTypes.NUT;

    public bool isRingBox() => removeGoal == RemoveTypes.RING_BOX;

    public bool isHiddenStatueTarget() => removeGoal == RemoveTypes.HIDDEN_STATUE;

    public bool isSpecialItemTarget() => removeGoal == RemoveTypes.SPECIAL_ITEM;

    public bool isCatBush() => removeGoal == RemoveTypes.CAT_BUSH;

    public bool isGrass() => removeGoal == RemoveTypes.GRASS;

    public bool isEntityModifier() => getEntityModifierType() != EntityModifierTypes.NONE;

    /// <summary>The cover to remove. Nothing counts for windows.</summary>
    public EntityModifierTypes getEntityModifierType() => removeGoal switch
    {
        RemoveTypes.CHAIN => EntityModifierTypes.CHAIN,
        RemoveTypes.ICE => EntityModifierTypes.ICE,
        _ => EntityModifierTypes.NONE,
    };

    public bool isRemovableEntityTarget() => getEntityType() != EntityTypes.NONE;

    /// <summary>The piece to remove.</summary>
    public EntityTypes getEntityType() => removeGoal switch
    {
        RemoveTypes.TULIP => EntityTypes.TULIP,
        RemoveTypes.NUT => EntityTypes.NUT,
        RemoveTypes.RING_BOX => EntityTypes.RING_BOX,
        _ => EntityTypes.NONE,
    };

    public bool isCellModifier() => getCellModifierType() != CellModifierTypes.NONE;

    /// <summary>The element to remove.</summary>
    public CellModifierTypes getCellModifierType() => ElementTable.removedFor(removeGoal);
}
