/*
 * Draws one cell of a surface from separate sprites and picks them by which of the eight
 * neighbours carry the same layer. Callers hand the neighbour data to setupBorders, which asks
 * isShown about each piece and lets setEnable switch it. Renderers are made on first need, kept in
 * _sprites and afterwards only shown or hidden, so a cell can be fitted again at every change
 * around it.
 */
using System.Numerics;
using static Velmora.Game.Match3.View.Layers.RoundBackgroundComponent.EdgeTypes;

namespace Velmora.Game.Match3.View.Layers;

/// <summary>One cell of a surface with soft corners. It shows those pieces that its neighbours ask for.</summary>
public sealed partial class RoundBackgroundComponent : Component
{
    private readonly Dictionary<EdgeTypes, SpriteRenderer> _sprites = [];

    /// <summary>The path of its pictures, to which the name of the piece is added.</summary>
    [Field] public string pictures { get; set; } = "";

    /// <summary>The order of its middle among all of the layer; the edges lie one higher.</summary>
    [Field] public int sortingOrder { get; set; }

    /// <summary>
    /// Each side gives an inner or an outer edge, and each corner at most one piece, chosen by its
    /// two sides and the diagonal. With only a right neighbour, the right edge is inner, the other
    /// three are outer, the left corners are outer corners, and the right ones are
    /// UPPER_RIGHT_OUTER_UP_SQUARE and BOTTOM_RIGHT_OUTER_BOTTOM_SQUARE. Cells that touch only
    /// diagonally are bridged by the upper one, so there is no connection case for right_up or
    /// left_up.
    /// </summary>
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

    /// <summary>
    /// Hiding a piece that was never made does nothing, so no picture is loaded for it.
    /// </summary>
    public void setEnable(EdgeTypes edgeType, bool status)
    {
        if (_sprites.TryGetValue(edgeType, out var known))
            known.sceneObject.setActive(status);
        else if (status)
            create(edgeType, Sprites.load(pictures + edgeType)).sceneObject.setActive(true);
    }

    /// <summary>
    /// Does not switch the piece on. A sprite set before setupBorders stays, since setEnable loads
    /// from the path only for pieces not yet made.
    /// </summary>
    public void setSprite(EdgeTypes edgeType, Sprite sprite) =>
        (_sprites.GetValueOrDefault(edgeType) ?? create(edgeType, sprite)).sprite = sprite;

    /// <summary>A cell never shows more than nine of the pieces, so each is made when it is first asked for.</summary>
    private SpriteRenderer create(EdgeTypes piece, Sprite? sprite)
    {
        var renderer = new SceneObject(piece.ToString(), transform, false).add<SpriteRenderer>();
        renderer.sprite = sprite;
        // Read only here: a later change of sortingOrder does not reach pieces that already exist.
        renderer.sortingOrder = piece == CENTER ? sortingOrder : sortingOrder + 1;
        if (renderer.sprite?.info is { } picture)
            renderer.transform.localPosition = new Vector3(picture.offset, 0);
        return _sprites[piece] = renderer;
    }
}
