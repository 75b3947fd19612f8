using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Bonus;

/// <summary>One blast on the field: its kind and the cells that it strikes.</summary>
public sealed class ExplosionVO
{
    public EntityExplosionTypes explosionType;

    public List<Cell> explosionArea = [];
}
