using System.Numerics;

namespace Velmora.Game.Ui.Binding.Lists;

/// <summary>The base of views that show the items of a list context, in its order or in that of one or two of their values.</summary>
public abstract class OrderedList : BindView
{
    [Field] private string _key = "";
    [Field] private string _orderBy = "";
    [Field] private string _thenBy = "";
    [Field] private bool _sortAsc = true;
    [Field] private bool _thenAsc = true;

    /// <summary>Only so many items are shown, the first of the list.</summary>
    [Field] public int maxItemsToShow = int.MaxValue;

    /// <summary>Whether the items are shown in another order than that of the list.</summary>
    protected bool isOrdered => _orderBy.Length > 0;

    /// <summary>The full path of the list context.</summary>
    protected string listPath => getFullPath(_key);

    /// <summary>The list context; null until it is registered.</summary>
    protected DataListContext? list => getModel().getContext<DataListContext>(listPath);

    /// <summary>The items that are shown, in their order.</summary>
    protected List<IDataContext> getSortedList(List<IDataContext> items)
    {
        var shown = items.Take(maxItemsToShow).ToList();
        if (!isOrdered || shown.Count == 0 || keyOf(shown[0], _orderBy) is not { } first)
            return shown;
        if (_thenBy.Length == 0)
            return order(shown, first).ToList();
        // Two texts leave the list as it is; screens have come to rely on it.
        if (keyOf(shown[0], _thenBy) is not { } second || first is string && second is string)
            return shown;
        var ordered = order(shown, first);
        return (second is int
            ? _thenAsc ? ordered.ThenBy(x => numberOf(x, _thenBy)) : ordered.ThenByDescending(x => numberOf(x, _thenBy))
            : _thenAsc ? ordered.ThenBy(x => x[_thenBy] as string) : ordered.ThenByDescending(x => x[_thenBy] as string)).ToList();
    }

    /// <summary>Puts the view of an item behind all others, under the name by which it is found.</summary>
    protected void attach(SceneObject view, IDataContext item)
    {
        if (item.id.Length > 0)
            view.name = item.id;
        view.transform.setParent(transform, false);
        view.transform.localScale = Vector3.One;
        view.transform.siblingIndex = transform.childCount - 1;
    }

    private IOrderedEnumerable<IDataContext> order(List<IDataContext> items, object first) => first is int
        ? _sortAsc ? items.OrderBy(x => numberOf(x, _orderBy)) : items.OrderByDescending(x => numberOf(x, _orderBy))
        : _sortAsc ? items.OrderBy(x => x[_orderBy] as string) : items.OrderByDescending(x => x[_orderBy] as string);

    // The first item says whether the items are ordered by numbers or by texts.
    private static object? keyOf(IDataContext item, string name) => item[name] is (int or string) and var key ? key : null;

    private static int numberOf(IDataContext item, string name) => item[name] is int number ? number : int.MinValue;
}
