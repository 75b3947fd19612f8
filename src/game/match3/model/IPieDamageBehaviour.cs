namespace Velmora.Game.Match3.Model;

/// <summary>How a pie is eaten, slice by slice.</summary>
public interface IPieDamageBehaviour
{
    /// <summary>Takes a slice or does nothing, and tells whether something of the pie is left.</summary>
    void apply(GemColors destroyColor, Action onAlive, Action onDead);
}
