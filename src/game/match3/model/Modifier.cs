namespace Velmora.Game.Match3.Model;

/// <summary>
/// One layered element of the field, on a cell or on a piece. Level descriptions store it, and the running level
/// keeps it in the pool of its cell or piece.
/// </summary>
public partial class Modifier
{
    /// <summary>A <see cref="CellModifierTypes"/> value on a cell, an <see cref="EntityModifierTypes"/> value on a piece.</summary>
    public int type;

    /// <summary>Hits that it still takes.</summary>
    public int hp = 1;

    /// <summary>The extent of an element that covers several cells.</summary>
    public SimpleVectorInt size = new();

    public GemColors color;

    /// <summary>Wooden planks of one group are one plank.</summary>
    public int? group;

    public List<BottleDrop>? bottleDrops;
    public List<BottleV2Drop>? bottleV2Drops;
    public GeneratorDrop? generatorDrop;

    /// <summary>How the grass spreads when a cat bush is destroyed.</summary>
    public int catBushGrassGradation;

    public bool? _disabledGrass;
    public PortalAdditionalData? portalData;
    public int? chestRewardId;
    public RawTarget? coloredWallTarget;
    public SpawnerDropSettings? spawnerDrop;
    public ColoredWoodBoxColor? _coloredWoodBoxColor;

    /// <summary>What shows it, where there is a screen.</summary>
    public IModifierView? modifierView;

    /// <summary>Given when it enters a pool.</summary>
    public ModifierLayers modifierLayer;

    /// <summary>Its place among what lies on the same cell or piece; given when it enters a pool.</summary>
    public int sortingOrder;

    /// <summary>Whether the grass of a cat bush is switched off.</summary>
    public bool disabledGrass
    {
        get => _disabledGrass ?? false;
        set => _disabledGrass = value ? true : null;
    }

    public CellModifierTypes cellModifierType => (CellModifierTypes)type;

    public EntityModifierTypes entityModifierType => (EntityModifierTypes)type;

    public ColoredWoodBoxColor coloredWoodBoxColor =>
        _coloredWoodBoxColor.HasValue ? (ColoredWoodBoxColor)color : ColoredWoodBoxColor.NONE;

    /// <summary>Whether its looks follow its hit points.</summary>
    public virtual bool hasHP() => false;
}
