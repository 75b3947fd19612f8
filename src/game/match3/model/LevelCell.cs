using Newtonsoft.Json;
using Velmora.Game.Core.Json;

namespace Velmora.Game.Match3.Model;

/// <summary>A cell as a level description stores it.</summary>
public sealed class LevelCell
{
    /// <summary>Column and row.</summary>
    public int[]? position;

    /// <summary>One bit for each walled side, in an order of its own: left 8, right 4, up 2, down 1.</summary>
    public byte walls;

    [OmitNull]
    public Modifier[]? modifiers;

    /// <summary>The items that cover several cells and begin in this one.</summary>
    [JsonProperty("ci")]
    [OmitNull]
    public List<CompositeItem>? compositeItems;

    [OmitNull]
    public LevelEntity? entity;

    /// <summary>Walls by the names of their sides; only read.</summary>
    [JsonProperty("cellWalls")]
    public Dictionary<Directions, bool>? _cellWalls
    {
        set
        {
            foreach (var (side, walled) in value ?? [])
                setWall(side, walled);
        }
    }

    /// <summary>The older form with a single item; only read.</summary>
    public CompositeItem? compositeItem
    {
        set => compositeItems = value == null ? null : [value];
    }

    [JsonIgnore]
    public int x => position![0];

    [JsonIgnore]
    public int y => position![1];

    [JsonIgnore]
    public GridPosition gridPosition => new(x, y);

    /// <summary>The walled sides.</summary>
    [JsonIgnore]
    public Directions cellWalls
    {
        get
        {
            Directions sides = 0;
            foreach (var side in Enum.GetValues<Directions>())
                if ((walls & bitOf(side)) != 0)
                    sides |= side;
            return sides;
        }
    }

    public void setWall(Directions side, bool walled) => walls = (byte)(walled ? walls | bitOf(side) : walls & ~bitOf(side));

    /// <summary>The hit points of an element, 0 without it.</summary>
    public int getModifierHp(CellModifierTypes type) => find(type)?.hp ?? 0;

    public bool isContainBasket() => hasCellModifier(CellModifierTypes.BASKET);

    public bool isContainCatBush() => hasCellModifier(CellModifierTypes.CAT_BUSH);

    public bool hasCellModifier(CellModifierTypes type) => find(type) != null;

    public override string ToString() => position is { Length: > 1 } ? $"{x} {y}" : "?";

    private Modifier? find(CellModifierTypes type) => modifiers == null ? null : Array.Find(modifiers, m => m?.cellModifierType == type);

    private static int bitOf(Directions side) => side switch
    {
        Directions.LEFT => 8,
        Directions.RIGHT => 4,
        Directions.UP => 2,
        _ => 1,
    };
}
