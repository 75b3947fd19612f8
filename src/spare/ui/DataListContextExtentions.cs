using Velmora.Game.Ui.Binding;

namespace Velmora.Spare.Ui;

/// <summary>Helpers for list contexts.</summary>
public static class DataListContextExtentions
{
    /// <summary>The items one by one as a certain type, null for those of another. Changes during the walk are seen.</summary>
    public static IEnumerable<T?> getItems<T>(this DataListContext list) where T : class, IDataContext
    {
        for (var i = 0; i < list.Count; i++)
            yield return list[i] as T;
    }
}
