using Newtonsoft.Json;
using Velmora.Game.Core.Json;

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
    [OmitNull]
    public SimpleVectorInt size = new();

    public GemColors color;

    /// <summary>Wooden planks of one group are one plank.</summary>
    [OmitNull]
    public int? group;

    [OmitNull]
    public List<BottleDrop>? bottleDrops;

    [OmitNull]
    public List<BottleV2Drop>? bottleV2Drops;

    [OmitNull]
    public GeneratorDrop? generatorDrop;

    /// <summary>How the grass spreads when a cat bush is destroyed.</summary>
    public int catBushGrassGradation;

    [OmitNull]
    public bool? _disabledGrass;

    [OmitNull]
    public PortalAdditionalData? portalData;

    [JsonProperty("cri")]
    [OmitNull]
    public int? chestRewardId;

    [JsonProperty("cwt")]
    [OmitNull]
    public RawTarget? coloredWallTarget;

    [OmitNull]
    public SpawnerDropSettings? spawnerDrop;

    /// <summary>Marks a coloured wood box; its colour is that of <see cref="color"/>.</summary>
    [JsonProperty("coloredWoodBoxColor")]
    [OmitNull]
    public ColoredWoodBoxColor? _coloredWoodBoxColor;

    /// <summary>What shows it, where there is a screen.</summary>
    [JsonIgnore]
    public IModifierView? modifierView;

    /// <summary>Given when it enters a pool.</summary>
    [JsonIgnore]
    public ModifierLayers modifierLayer;

    /// <summary>Its place among what lies on the same cell or piece; given when it enters a pool.</summary>
    [JsonIgnore]
    public int sortingOrder;

    /// <summary>Whether the grass of a cat bush is switched off.</summary>
    public bool disabledGrass
    {
        get => _disabledGrass ?? false;
        set => _disabledGrass = value ? true : null;
    }

    [JsonIgnore]
    public CellModifierTypes cellModifierType => (CellModifierTypes)type;

    [JsonIgnore]
    public EntityModifierTypes entityModifierType => (EntityModifierTypes)type;

    [JsonIgnore]
    public ColoredWoodBoxColor coloredWoodBoxColor =>
        _coloredWoodBoxColor.HasValue ? (ColoredWoodBoxColor)color : ColoredWoodBoxColor.NONE;

    /// <summary>Whether its looks follow its hit points.</summary>
    public virtual bool hasHP() => false;
}
