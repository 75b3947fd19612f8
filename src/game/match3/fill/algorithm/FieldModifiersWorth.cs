using Velmora.Game.Match3.Elements;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Fill.Algorithm;

/// <summary>The worths as the game's designers have set them: those of covers in the asset, those of elements in their descriptions.</summary>
public sealed class FieldModifiersWorth : DataAsset, IFieldModifiersWorthDataProvider
{
    [Field] private float ICE = 0.15f;
    [Field] private float CHAIN = 0.15f;
    [Field] private float WINDOW = 0.15f;

    public float getWorth(EntityModifierTypes type) => type switch
    {
        EntityModifierTypes.ICE => ICE,
        EntityModifierTypes.CHAIN => CHAIN,
        EntityModifierTypes.WINDOW => WINDOW,
        _ => 0,
    };

    public float getWorth(CellModifierTypes type) => ElementTable.of(type).worth.worth;
}
