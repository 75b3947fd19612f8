using System.Numerics;
using Velmora.Engine;
using static Velmora.Game.Match3.View.Layers.EdgeTypes;

namespace Velmora.Game.Match3.View.Layers;

/// <summary>One cell of a surface with soft corners. It shows those pieces that its neighbours ask for.</summary>
public sealed class RoundBackgroundComponent : Component
{
    private readonly Dictionary<EdgeTypes, SpriteRenderer> _sprites = [];

    /// <summary>The path of its pictures, to which the name of the piece is added.</summary>
    [Field] public string pictures { get; set; } = "";

    /// <summary>The order among the parts of the element.</summary>
    [Field] public int sortingOrder { get; set; }

    public static bool isShown(EdgeTypes piece, HasNeigbourData d) => piece switch
    {
        CENTER => d.center,
        BOTTOM_EDGE_INNER => d.bottom,
        BOTTOM_EDGE_OUTER => !d.bottom,
        UPPER_EDGE_INNER => d.up,
        UPPER_EDGE_OUTER => !d.up,
        LEFT_EDGE_INNER => d.left,
        LEFT_EDGE_OUTER => !d.left,
        RIGHT_EDGE_INNER => d.right,
        RIGHT_EDGE_OUTER => !d.right,
        UPPER_RIGHT_OUTER_CORNER => !d.up && !d.right && !d.right_up,
        UPPER_LEFT_OUTER_CORNER => !d.up && !d.left && !d.left_up,
        BOTTOM_RIGHT_OUTER_CORNER => !d.bottom && !d.right && !d.right_bottom,
        BOTTOM_LEFT_OUTER_CORNER => !d.bottom && !d.left && !d.left_bottom,
        UPPER_LEFT_BOTTOM_RIGHT_CONNECTION => !d.bottom && !d.right && d.right_bottom,
        BOTTOM_LEFT_UPPER_RIGHT_CONNECTION => !d.bottom && !d.left && d.left_bottom,
        UPPER_RIGHT_INNER_CORNER => d.up && d.right && !d.right_up,
        UPPER_LEFT_INNER_CORNER => d.up && d.left && !d.left_up,
        BOTTOM_RIGHT_INNER_CORNER => d.bottom && d.right && !d.right_bottom,
        BOTTOM_LEFT_INNER_CORNER => d.bottom && d.left && !d.left_bottom,
        UPPER_RIGHT_SQUARE => d.up && d.right && d.right_up,
        UPPER_LEFT_SQUARE => d.up && d.left && d.left_up,
        BOTTOM_RIGHT_SQUARE => d.bottom && d.right && d.right_bottom,
        BOTTOM_LEFT_SQUARE => d.bottom && d.left && d.left_bottom,
        UPPER_RIGHT_OUTER_RIGHT_SQUARE => d.up && !d.right && !d.right_up,
        UPPER_LEFT_OUTER_LEFT_SQUARE => d.up && !d.left && !d.left_up,
        BOTTOM_RIGHT_OUTER_RIGHT_SQUARE => d.bottom && !d.right && !d.right_bottom,
        BOTTOM_LEFT_OUTER_LEFT_SQUARE => d.bottom && !d.left && !d.left_bottom,
        UPPER_RIGHT_OUTER_UP_SQUARE => !d.up && d.right && !d.right_up,
        UPPER_LEFT_OUTER_UP_SQUARE => !d.up && d.left && !d.left_up,
        BOTTOM_RIGHT_OUTER_BOTTOM_SQUARE => !d.bottom && d.right && !d.right_bottom,
        BOTTOM_LEFT_OUTER_BOTTOM_SQUARE => !d.bottom && d.left && !d.left_bottom,
        _ => false,
    };

    public void setupBorders(HasNeigbourData data)
    {
        for (var piece = BOTTOM_EDGE_INNER; piece <= UPPER_LEFT_OUTER_LEFT_SQUARE; piece++)
            setEnable(piece, isShown(piece, data));
    }

    public void setEnable(EdgeTypes piece, bool status)
    {
        if (status || _sprites.ContainsKey(piece))
            find(piece).sceneObject.setActive(status);
    }

    public void setSprite(EdgeTypes piece, Sprite? sprite) => find(piece).sprite = sprite;

    private SpriteRenderer find(EdgeTypes piece)
    {
        if (_sprites.TryGetValue(piece, out var known))
            return known;
        var renderer = new SceneObject(piece.ToString(), transform, false).add<SpriteRenderer>();
        renderer.sprite = Sprites.load(pictures + piece);
        renderer.sortingOrder = sortingOrder;
        if (renderer.sprite?.info is { } picture)
            renderer.transform.localPosition = new Vector3(picture.offset, 0);
        return _sprites[piece] = renderer;
    }
}
