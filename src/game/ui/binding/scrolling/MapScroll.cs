/*
 * Listens to the scroll view beside it and, when the horizontal position leaves the range from
 * minPos to maxPos, puts both axes back to the last stored place.
 */
using System.Numerics;

namespace Velmora.Game.Ui.Binding.Scrolling;

/// <summary>Keeps a map from being dragged too far past its ends.</summary>
public sealed class MapScroll : Component
{
    [Field] private float minPos = -0.7f;
    [Field] private float maxPos = 1.7f;
    [Field] private bool logPosition;

    private ScrollView? _view;
    private Vector2 _prevPos;

    /// <inheritdoc/>
    protected override void onFirstFrame()
    {
        _view = get<ScrollView>();
        _view?.changed.add(onMoved);
    }

    private void onMoved(Vector2 position)
    {
        if (logPosition)
            Log.info($"Scroll position: {position}");
        // Only X is tested, and the bounds themselves pass: 1.7 stays, 1.71 goes back.
        if (position.X < minPos || position.X > maxPos)
        {
            _view!.horizontalPosition = _prevPos.X;
            _view.verticalPosition = _prevPos.Y;
        }
        else
            _view!.limits = ScrollLimits.Elastic;
        // Read back from the view, so a refused position isn't stored as the place to return to.
        _prevPos = new Vector2(_view.horizontalPosition, _view.verticalPosition);
    }
}
