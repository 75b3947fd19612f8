/*
 * Follows an integer position in the context and scales the element equally on all axes by the
 * first table entry with that number.
 */
using System.Numerics;

namespace Velmora.Game.Ui.Binding.Placing;

/// <summary>Scales an element by its place in a row.</summary>
public sealed class BindPositionDependentScale : BindView
{
    [Field] private string _positionKey = "";
    [Field] private List<PositionScale> _positionScales = [];
    [Field] private Transform? target;

    /// <inheritdoc/>
    public override void init()
    {
        letGo();
        follow<int>(_positionKey, show);
    }

    private void show(int position)
    {
        // A position without an entry keeps the scale that was set before.
        if (_positionScales.Find(x => x.position == position) is { } found)
            (target ?? transform).localScale = new Vector3(found.scale);
    }
}
