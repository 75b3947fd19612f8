using Velmora.Game.App.Session;

namespace Velmora.Game.Ui.Binding.Lists;

/// <summary>The base of lists that are built anew after each change, one view in each frame.</summary>
public abstract class BaseBindList : OrderedList
{
    [Field] private string _contextFilterBy = "";
    [Field] private string _instantiateComplete = "";

    private Routine? _building;

    /// <summary>Raised when the list begins to follow a context.</summary>
    public event Action? instantialtionStart;

    /// <summary>Raised when all views are there.</summary>
    public event Action? instantialtionFinished;

    /// <inheritdoc/>
    public override void init()
    {
        getModel().unregisterContextListener(build);
        getModel().registerContextListener(listPath, build);
        instantialtionStart?.Invoke();
        build();
    }

    /// <summary>What the view of an item is made of; null leaves the item out.</summary>
    protected abstract SceneObject? getTemplate(IDataContext item);

    /// <summary>Makes a view, whose own views know their context already.</summary>
    protected virtual SceneObject instantiateView(SceneObject template) => template.copy(transform);

    /// <summary>Does away with a view.</summary>
    protected virtual void destroyView(SceneObject view) => view.destroy();

    /// <inheritdoc/>
    protected override void onDestroyed()
    {
        base.onDestroyed();
        _building?.stop();
        getModel().unregisterContextListener(build);
    }

    // On the session, so that it goes on while the list is hidden.
    private void build()
    {
        _building?.stop();
        _building = GameSession.Instance?.run(populateItemsRoutine());
    }

    private IEnumerator<Wait> populateItemsRoutine()
    {
        if (list is not { } items)
            yield break;
        for (var i = transform.childCount; i > 0; i--)
            destroyView(transform.child(0).sceneObject);
        foreach (var item in getSortedList(items.List))
        {
            create(item);
            yield return Wait.frame;
        }
        letGo();
        applyFilters(items.List);
        runCommand(_instantiateComplete);
        instantialtionFinished?.Invoke();
    }

    private void create(IDataContext item)
    {
        if (getTemplate(item) is not { } template)
            return;
        template.pointViewsAt(item.path);
        attach(instantiateView(template), item);
    }

    private void applyFilters(List<IDataContext> items)
    {
        if (_contextFilterBy.Length == 0)
            return;
        var shown = isOrdered ? getSortedList(items) : items;
        for (var i = 0; i < Math.Min(shown.Count, transform.childCount); i++)
        {
            var view = transform.child(i).sceneObject;
            view.setActive(shown[i][_contextFilterBy] is not false);
            listen(shown[i].pathWithDot + _contextFilterBy, value => view.setActive(value is true));
        }
    }
}
