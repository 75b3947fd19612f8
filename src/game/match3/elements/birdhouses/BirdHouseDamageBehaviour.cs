using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Elements.BirdHouses;

public sealed class BirdHouseDamageBehaviour(Cell cell, Action changeCellModifierHitPoints)
    : SpanningDamageBehaviour(cell, CellModifierTypes.BIRD_HOUSE, BIRD_HOUSE_DAMAGE_TIME, changeCellModifierHitPoints)
{
    /// <summary>Seconds.</summary>
    public const float BIRD_HOUSE_DAMAGE_TIME = 0.4f;
}
