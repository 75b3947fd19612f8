using Velmora.Game.Match3.Elements;
using Velmora.Game.Match3.Elements.Descriptions;
using Velmora.Game.Match3.Elements.Generators;

namespace Velmora.Game.Match3.Model;

/// <summary>An element on a cell.</summary>
public sealed class CellModifier : Modifier
{
    /// <summary>Of a pie: one bit for each colour whose slice is left.</summary>
    private int _slices;

    private GeneratorComponent? _generator;
    private SpawnerComponent? _spawner;

    /// <summary>Of a coloured wall, in its first cell: how many gems have still to arrive.</summary>
    public int gemsMissing;

    /// <summary>Of a generator: lets its pieces out.</summary>
    public GeneratorComponent generator => _generator ??= new GeneratorComponent(generatorDrop ?? new GeneratorDrop());

    /// <summary>Of a spawner: lets its pieces out.</summary>
    public SpawnerComponent spawner => _spawner ??= new SpawnerComponent(spawnerDrop ?? new SpawnerDropSettings());

    /// <summary>Whether its goal has counted it and only a rest stands here, which no single blow takes away.</summary>
    public bool isRemnant => hp <= 1 && ElementTable.of(cellModifierType).counted == CountedHits.LastButOne;

    /// <summary>Gives a pie a slice of each of the first so many colours, and as many hit points.</summary>
    public void setupSlices(int colorLimit) => (hp, _slices) = (colorLimit, (1 << colorLimit) - 1 << 1);

    public bool hasSlice(GemColors color) => (_slices >> (int)color & 1) != 0;

    public void takeSlice(GemColors color) => _slices &= ~(1 << (int)color);

    public override bool hasHP()
    {
        if (!Enum.IsDefined(cellModifierType) || cellModifierType is CellModifierTypes.BOTTLE_V2_TS or CellModifierTypes.BIRD_HOUSE_TS)
            Log.error("Cell modifier type is not supported " + cellModifierType);
        return ElementTable.of(cellModifierType).hitPoints is { areShown: true };
    }
}
