namespace Velmora.Spare.Core;

public static class ListExtensions
{
    /// <summary>Puts the items in a random order.</summary>
    public static void shuffle<T>(this IList<T> values) => World.current.rules.shuffle(values);

    public static void swap<T>(this IList<T> list, int indexA, int indexB) =>
        (list[indexA], list[indexB]) = (list[indexB], list[indexA]);

    /// <summary>Moves an item some places towards the end; those between move one towards the beginning.</summary>
    public static void swapMany<T>(this IList<T> list, int indexA, int diff)
    {
        for (var i = indexA; i < indexA + diff; i++)
            list.swap(i, i + 1);
    }
}
