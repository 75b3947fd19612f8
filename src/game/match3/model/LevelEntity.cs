/*
 * Holds one piece as plain stored numbers and derives typed views from them: type decides how
 * subtype is read, so changing type also changes the colour, kind and hit points reported.
 */
using Newtonsoft.Json;
using Velmora.Game.Core.Json;
using static Velmora.Game.Match3.Model.EntityTypes;

namespace Velmora.Game.Match3.Model;

/// <summary>A piece as a level description stores it.</summary>
public sealed class LevelEntity
{
    public int type;

    /// <summary>The colour, bonus kind, ingredient kind or hit points, by type.</summary>
    public int subtype;

    [JsonProperty("hp")]
    public int _hp = 1;

    /// <summary>The covers on the piece.</summary>
    [OmitNull]
    public Modifier[]? modifiers;

    [JsonIgnore]
    public EntityTypes entityType => (EntityTypes)type;

    [JsonIgnore]
    public GemColors gemColor => hasColor ? (GemColors)subtype : GemColors.NONE;

    [JsonIgnore]
    public bool hasColor => entityType is GEM or BALL;

    [JsonIgnore]
    public BonusTypes bonusType => entityType == BONUS ? (BonusTypes)subtype : BonusTypes.NONE;

    [JsonIgnore]
    public IngredientTypes ingridientType => entityType == INGREDIENT ? (IngredientTypes)subtype : IngredientTypes.NONE;

    [JsonIgnore]
    public bool hasSubtypeAsHP => entityType is COOKIE or ADDITIONAL_MOVES or NUT or RING_BOX or NO_RING_BOX;

    /// <summary>
    /// Set type first, since it picks the field used: a COOKIE with subtype 3 and _hp 1 reads 3,
    /// while a GEM with the same numbers reads 1.
    /// </summary>
    [JsonIgnore]
    public int hp
    {
        get => hasSubtypeAsHP ? subtype : _hp;
        set
        {
            if (hasSubtypeAsHP)
                subtype = value;
            else
                _hp = value;
        }
    }

    /// <summary>
    /// BALL is added because its subtype holds the colour, so its hit points sit in _hp.
    /// </summary>
    [JsonIgnore]
    public bool hasHp => hasSubtypeAsHP || entityType == BALL;

    /// <summary>
    /// Null entries in the array are passed over.
    /// </summary>
    [JsonIgnore]
    public bool hasWindow => modifiers != null && Array.Exists(modifiers, m => m?.entityModifierType == EntityModifierTypes.WINDOW);
}
