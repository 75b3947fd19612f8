/*
 * Runs a square board as a chain of coroutines. A touch starts burst, which empties cells and
 * hands over to fill; fill drops the pieces, adds new ones and looks for rows, which go back to
 * burst until none is left. The grid in _pieces is updated at once, while the tweens only move the
 * pictures after it.
 */
using System.Numerics;

namespace Velmora.Game.Debug.Trials;

/// <summary>A board to try the ground with: a touched piece bursts, the others fall, and three of a kind in a row burst too.</summary>
public sealed class FallingPieces : Component, IPointerDown
{
    private const float FALL_SPEED = 9;

    [Field] private int _size = 7;
    [Field] private List<Sprite> _sprites = [];
    [Field] private SceneObject _piece = null!;
    [Field] private SceneObject _burst = null!;

    /// <summary>
    /// Indexed by column, then row from the bottom. Cells are null only between a burst and the
    /// next fill.
    /// </summary>
    private SpriteRenderer?[,] _pieces = null!;
    private bool _isMoving;

    public void onPointerDown(PointerEvent pointer)
    {
        // The board is centred on its object, so half its size is added: with size 7, the local
        // point (0, 0) gives 3.5 and so cell 3. Negative values are refused before the cast, which
        // would round -0.5 to 0.
        var cell = transform.toLocal(pointer.worldPosition) + new Vector2(_size / 2f);
        if (!_isMoving && cell is { X: >= 0, Y: >= 0 } && cell.X < _size && cell.Y < _size)
            run(burst([((int)cell.X, (int)cell.Y)]));
    }

    protected override void onCreated()
    {
        _pieces = new SpriteRenderer?[_size, _size];
        run(fill());
    }

    private IEnumerator<Wait> burst(IReadOnlyCollection<(int x, int y)> cells)
    {
        foreach (var (x, y) in cells)
        {
            _burst.copy(transform).transform.localPosition = placeOf(x, y);
            _pieces[x, y]?.sceneObject.destroy();
            _pieces[x, y] = null;
        }
        yield return Wait.seconds(0.15f);
        yield return Wait.forSteps(fill());
    }

    private IEnumerator<Wait> fill()
    {
        _isMoving = true;
        var longest = 0f;
        for (var x = 0; x < _size; x++)
        {
            var (free, above) = (0, 0);
            // Goes upwards, with free as the lowest empty row. The tuple assigns from left to
            // right, so a piece that already lies at free is cleared and then put back.
            for (var y = 0; y < _size; y++)
                if (_pieces[x, y] is { } piece)
                {
                    (_pieces[x, y], _pieces[x, free]) = (null, piece);
                    longest = Math.Max(longest, fall(piece, x, free++));
                }
            for (; free < _size; free++)
            {
                // New pieces start stacked above the board: with size 7 and two gaps, they start
                // at rows 7 and 8 and fall to 5 and 6.
                _pieces[x, free] = create(placeOf(x, _size + above++));
                longest = Math.Max(longest, fall(_pieces[x, free]!, x, free));
            }
        }
        yield return Wait.seconds(longest);
        _isMoving = false;
        if (findRows() is { Count: > 0 } rows)
            yield return Wait.forSteps(burst(rows));
    }

    private SpriteRenderer create(Vector3 place)
    {
        var piece = _piece.copy(transform).get<SpriteRenderer>()!;
        piece.sprite = World.current.rules.pick(_sprites);
        piece.transform.localPosition = place;
        return piece;
    }

    private float fall(SpriteRenderer piece, int x, int y) =>
        piece.transform.tweenLocalPosition(placeOf(x, y), FALL_SPEED).atSpeed().ease(Ease.InQuad).duration;

    /// <summary>
    /// The centre of a cell: with size 7, column 0 lies at -3 and column 6 at 3.
    /// </summary>
    private Vector3 placeOf(int x, int y) => new(x + 0.5f - _size / 2f, y + 0.5f - _size / 2f, 0);

    private HashSet<(int, int)> findRows()
    {
        // A set, so a cell shared by two rows bursts once. Four in a row are found as two
        // overlapping threes.
        var found = new HashSet<(int, int)>();
        for (var x = 0; x < _size; x++)
            for (var y = 0; y < _size; y++)
            {
                if (x + 2 < _size && isSame(x, y, x + 1, y) && isSame(x, y, x + 2, y))
                    found.UnionWith([(x, y), (x + 1, y), (x + 2, y)]);
                if (y + 2 < _size && isSame(x, y, x, y + 1) && isSame(x, y, x, y + 2))
                    found.UnionWith([(x, y), (x, y + 1), (x, y + 2)]);
            }
        return found;
    }

    /// <summary>
    /// Needs both cells filled, which holds because fill leaves no gap before it searches.
    /// </summary>
    private bool isSame(int x, int y, int otherX, int otherY) => _pieces[x, y]!.sprite == _pieces[otherX, otherY]!.sprite;
}
