namespace Velmora.Game.Match3.Model;

/// <summary>How an element with rules of its own takes a hit.</summary>
public interface ISpecialDamageBehaviour
{
    /// <summary>Lets the hit land, at most once, or does nothing.</summary>
    void apply(GemColors destroyColor, EntityExplosionTypes explType, bool isNeighbor);
}
