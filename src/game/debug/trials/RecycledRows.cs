/*
 * Gives the content the height of all rows but creates only enough objects to fill the view, and
 * moves and relabels them on each scroll.
 */
using System.Numerics;

namespace Velmora.Game.Debug.Trials;

/// <summary>A list to try the ground with: any number of rows, of which only those in sight are there.</summary>
public sealed class RecycledRows : Component
{
    private const float SPACING = 8;

    private readonly List<SceneObject> _rows = [];

    [Field] private SceneObject _row = null!;
    [Field] private ScrollView _view = null!;
    [Field] private int _count = 1000;

    private float step => _row.transform.sizeDelta.Y + SPACING;

    protected override void onCreated()
    {
        transform.setSize(1, _count * step);
        // One more than fits, for rows cut at the edges: height 400 and step 50 give 9.
        for (var i = 0; i < _view.viewport!.rect.height / step + 1; i++)
            _rows.Add(_row.copy(transform));
        _view.changed.add(_ => place());
        place();
    }

    private void place()
    {
        var first = (int)Math.Clamp(transform.anchoredPosition.Y / step, 0, _count - _rows.Count);
        for (var i = first; i < first + _rows.Count; i++)
        {
            // Scrolling by one row moves one object: with 9, row 9 takes over that of row 0.
            var row = _rows[i % _rows.Count];
            row.transform.anchoredPosition = new Vector2(0, -i * step);
            row.child("Text")!.get<Label>()!.text = $"Row {i + 1}";
        }
    }
}
