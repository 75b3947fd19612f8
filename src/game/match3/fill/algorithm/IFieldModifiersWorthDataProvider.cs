using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Fill.Algorithm;

/// <summary>How much more a field must offer for a cover or an element of each kind.</summary>
public interface IFieldModifiersWorthDataProvider
{
    float getWorth(EntityModifierTypes type);

    float getWorth(CellModifierTypes type);
}
