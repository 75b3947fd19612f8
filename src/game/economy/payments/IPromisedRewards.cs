namespace Velmora.Game.Economy.Payments;

/// <summary>
/// Keeps rewards that are earned at one moment and handed over at a later one. What is still promised when the game ends
/// is granted at the next start.
/// </summary>
public interface IPromisedRewards
{
    /// <summary>Reaches the disk with the next save, and so together with what has earned it.</summary>
    void promise(Prize prize);

    /// <summary>
    /// Grants the prize and strikes out one promise of it, in one write. Nothing happens where it is not promised any more: the
    /// progress may have come from another device, which has handed it over.
    /// </summary>
    void handOver(Prize prize);
}
