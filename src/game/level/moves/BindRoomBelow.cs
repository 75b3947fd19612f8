using System.Numerics;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Level.Moves;

/// <summary>While a flag is set, a popup is smaller and stands higher, and something else is shown below it.</summary>
public sealed class BindRoomBelow : BindValue<bool>
{
    [Field] private Transform _panel = null!;
    [Field] private SceneObject _below = null!;
    [Field] private float _scale = 1;
    [Field] private float _lift;

    protected override void show(bool value)
    {
        transform.localScale = value ? new Vector3(_scale, _scale, 1) : Vector3.One;
        _panel.anchoredPosition = _panel.anchoredPosition with { Y = value ? _lift : 0 };
        _below.setActive(value);
    }
}
