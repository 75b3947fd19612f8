namespace Velmora.Game.Ui.Binding.Lists;

/// <summary>
/// Keeps one marked item of a list in sight, such as the player's own row: while the
/// row is further down, a copy outside the list stands in for it.
/// </summary>
public sealed class BindFollowingItem : BindView
{
    [Field] private AbstractBindList? _listView;
    [Field] private string _followingKey = "";
    [Field] private FollowingItemView? _followingItemView;

    private IDataContext? _followingItemContext;

    /// <inheritdoc/>
    public override void init()
    {
    }

    /// <inheritdoc/>
    protected override void onEnabled()
    {
        if (_listView == null)
            return;
        follow(_listView.items.FirstOrDefault(isMarked));
        _listView.onItemViewCreated += onItemViewCreated;
    }

    /// <inheritdoc/>
    protected override void onDisabled()
    {
        if (_listView != null)
            _listView.onItemViewCreated -= onItemViewCreated;
    }

    /// <inheritdoc/>
    protected override void onFrame()
    {
        if (_followingItemContext == null || _followingItemView == null
            || _listView?.getViewByContext(_followingItemContext)?.get<FollowingItemView>() is not { } row)
            return;
        if (row.getPosition().Y < _followingItemView.getPosition().Y)
        {
            row.hide();
            _followingItemView.show();
        }
        else
        {
            row.show();
            _followingItemView.hide();
        }
    }

    private void onItemViewCreated(IDataContext item)
    {
        if (isMarked(item))
            follow(item);
    }

    private bool isMarked(IDataContext item) => item[_followingKey] is true;

    private void follow(IDataContext? item)
    {
        _followingItemContext = item;
        if (item != null)
            _followingItemView?.sceneObject.reInitViews(item.path);
    }
}
