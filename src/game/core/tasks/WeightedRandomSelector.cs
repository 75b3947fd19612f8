namespace Velmora.Game.Core.Tasks;

/// <summary>Chooses by weight.</summary>
public static class WeightedRandomSelector
{
    /// <summary>
    /// The place of a random item, the likelier the greater its weight; -1 when
    /// nothing has one. A level draws from a chance of its own.
    /// </summary>
    public static int getRandomWeightedIndex<T>(IReadOnlyList<T> itemsToSelect, Func<T, float> getWeight, Chance? chance = null)
    {
        var total = 0f;
        for (var i = 0; i < itemsToSelect.Count; i++)
            total += getWeight(itemsToSelect[i]);
        return getWeightedIndex(itemsToSelect, getWeight, (chance ?? World.current.rules).range(0f, total));
    }

    /// <param name="itemsToSelect">What there is to choose from.</param>
    /// <param name="getWeight">The weight of an item.</param>
    /// <param name="draw">A number from 0 to the sum of the weights.</param>
    public static int getWeightedIndex<T>(IReadOnlyList<T> itemsToSelect, Func<T, float> getWeight, float draw)
    {
        for (var i = 0; i < itemsToSelect.Count; i++)
        {
            var weight = getWeight(itemsToSelect[i]);
            if (draw < weight)
                return i;
            draw -= weight;
        }
        return -1;
    }
}
