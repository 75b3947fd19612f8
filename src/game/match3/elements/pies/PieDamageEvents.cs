using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Elements.Pies;

/// <summary>Tells which cells the waves of burst pies, and of burst bomb pies, have dealt with in one level.</summary>
public sealed class PieDamageEvents
{
    public event Action<Cell>? OnPieDamageApplied;
    public event Action<Cell>? OnBombPieDamageApplied;

    public void raise(CellModifierTypes type, Cell cell) =>
        (type == CellModifierTypes.PIE ? OnPieDamageApplied : OnBombPieDamageApplied)?.Invoke(cell);
}
