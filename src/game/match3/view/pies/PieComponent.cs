using System.Numerics;
using Velmora.Game.Core.Constants;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View.Layers;

namespace Velmora.Game.Match3.View.Pies;

/// <summary>A pie with a slice of each colour of the level; the one that is eaten hops off the plate.</summary>
public sealed class PieComponent : ModifierView
{
    private const int FEWEST_SLICES = 4;
    private const int MOST_SLICES = 6;
    private const float HOP_TIME = 0.35f;
    private const float HOP_HEIGHT = 0.45f;

    /// <summary>The slices that are left, by their colours.</summary>
    private readonly Dictionary<GemColors, SpriteRenderer> _slices = [];

    [Field] private Transform _plate = null!;

    protected override void setUp(Modifier modifier)
    {
        if (modifier.hp < FEWEST_SLICES)
            Log.warning("Pie colorLimit <= 3 is not supported");
        var count = Math.Clamp(modifier.hp, FEWEST_SLICES, MOST_SLICES);
        for (var color = 1; color <= Math.Min(count, modifier.hp); color++)
        {
            var slice = new SceneObject("slice_" + color, _plate).add<SpriteRenderer>();
            slice.sprite = Sprites.load($"{ApplicationConstants.CELLS_MODIFIERS_FOLDER}pie_{count}_colour_{color}");
            // Slices at the front cover the rims of those behind them.
            slice.sortingOrder = 1 + (slice.sprite?.info?.notes.TryGetValue("order", out var order) == true ? int.Parse(order) : 0);
            _slices.Add((GemColors)color, slice);
        }
    }

    protected override void show(Modifier modifier)
    {
        foreach (var (color, slice) in _slices)
            if (!((CellModifier)modifier).hasSlice(color) && _slices.Remove(color))
                hopOff(slice);
    }

    private static void hopOff(SpriteRenderer slice)
    {
        slice.sortingOrder += MOST_SLICES;
        slice.transform.tweenLocalPosition(new Vector3(0, HOP_HEIGHT, 0), HOP_TIME).ease(Ease.OutCubic);
        slice.transform.tweenScale(1.35f, HOP_TIME).ease(Ease.OutQuad);
        slice.tweenAlpha(0, HOP_TIME).ease(Ease.InCubic).onComplete(() => slice.sceneObject.setActive(false));
    }
}
