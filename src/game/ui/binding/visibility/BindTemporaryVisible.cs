namespace Velmora.Game.Ui.Binding.Visibility;

/// <summary>Shows an object for a while each time an event is raised.</summary>
public sealed class BindTemporaryVisible : BindView
{
    [Field] private string _show = "";
    [Field] private float _timeToShow;
    [Field] private SceneObject? target;

    /// <inheritdoc/>
    public override void init()
    {
        letGo();
        answer(_show, show);
    }

    private void show()
    {
        if (sceneObject.isActive)
            run(showForAWhile());
    }

    private IEnumerator<Wait> showForAWhile()
    {
        (target ?? sceneObject).setActive(true);
        yield return Wait.seconds(_timeToShow);
        (target ?? sceneObject).setActive(false);
    }
}
