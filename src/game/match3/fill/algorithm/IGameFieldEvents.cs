namespace Velmora.Game.Match3.Fill.Algorithm;

/// <summary>Tells what the field is worth while it is refilled.</summary>
public interface IGameFieldEvents
{
    /// <summary>Raised several times in each refill.</summary>
    event Action<GFF_FieldWorthData>? onGameFieldDataUpdated;
}
