namespace Velmora.Game.Ui.Binding.Images;

/// <summary>Shows as many stars as a room has earned.</summary>
public sealed class BindRoomRating : BindValue<int>
{
    [Field] private List<SceneObject> _stars = [];

    /// <inheritdoc/>
    protected override void show(int value)
    {
        for (var i = 0; i < _stars.Count; i++)
            _stars[i].setActive(i < value);
    }
}
