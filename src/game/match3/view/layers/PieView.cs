using Velmora.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View.Layers;

/// <summary>A pie with a slice of each colour of the level; each hit takes one.</summary>
public sealed class PieView : ModifierView
{
    private const int FEWEST_SLICES = 4;
    private const int MOST_SLICES = 6;

    private readonly List<SpriteRenderer> _slices = [];

    [Field] private Transform _plate = null!;

    protected override void setUp(Modifier modifier)
    {
        var count = Math.Clamp(modifier.hp, FEWEST_SLICES, MOST_SLICES);
        for (var color = 1; color <= Math.Min(count, modifier.hp); color++)
        {
            var slice = new SceneObject("slice_" + color, _plate).add<SpriteRenderer>();
            slice.sprite = Sprites.load($"Textures/GameField/Cells/Modifiers/pie_{count}_colour_{color}");
            // Slices at the front cover the rims of those behind them.
            slice.sortingOrder = 1 + (slice.sprite?.info?.notes.TryGetValue("order", out var order) == true ? int.Parse(order) : 0);
            _slices.Add(slice);
        }
    }

    protected override void show(Modifier modifier)
    {
        for (var i = 0; i < _slices.Count; i++)
            _slices[i].sceneObject.setActive(i < modifier.hp);
    }
}
