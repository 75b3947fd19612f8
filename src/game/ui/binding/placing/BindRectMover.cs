namespace Velmora.Game.Ui.Binding.Placing;

/// <summary>Moves an element to another when an event is raised, and then runs a command.</summary>
public sealed class BindRectMover : BindView
{
    [Field] private string _move = "";
    [Field] private string _moveCompleted = "";
    [Field] private Transform? _moveToPosition;
    [Field] private float _moveSpeed = 0.8f;
    [Field] private Transform? target;

    private Action? _onCompleted;

    /// <inheritdoc/>
    public override void init()
    {
        letGo();
        answer(_move, move);
        follow<Action>(_moveCompleted, completed => _onCompleted = completed);
    }

    private void move()
    {
        if (_moveToPosition != null)
            (target ?? transform).tweenPosition(_moveToPosition.position, _moveSpeed).onComplete(() => _onCompleted?.Invoke());
    }
}
