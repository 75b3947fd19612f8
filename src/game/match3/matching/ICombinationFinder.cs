namespace Velmora.Game.Match3.Matching;

/// <summary>Finds pieces that belong together in another way than by their colour.</summary>
public interface ICombinationFinder
{
    /// <summary>The list holds until the next search.</summary>
    List<Combination> findCombinations();
}
