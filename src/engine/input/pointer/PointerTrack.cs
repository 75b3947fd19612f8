/*
 * Turns the positions of one finger into calls on the components below it. moveTo only stores a
 * position; follow, run once a frame by the router and again at the start of release, compares it
 * with the last one and settles dragging, clicking and hovering. press picks the targets, so a
 * finger that slides off still reports its release to the object it pressed, unless a drag has
 * ended that press. The calls share one PointerEvent, so a listener that keeps it sees later
 * changes.
 */
using System.Numerics;

namespace Velmora.Engine;

/// <summary>One finger on its way over the objects: whom it pressed, whom it hovers over, whom it drags.</summary>
internal sealed class PointerTrack
{
    private const float _dragDistance = 12;

    /// <summary>
    /// Objects told of an enter and not yet of an exit: the touched one and its ancestors.
    /// </summary>
    private readonly List<SceneObject> _entered = [];
    private readonly PointerEvent _pointer;
    private SceneObject? _clicked;
    private SceneObject? _dragged;
    private Vector2 _lastPosition;

    internal PointerTrack(int finger) => _pointer = new PointerEvent { finger = finger };

    internal int finger => _pointer.finger;

    /// <summary>Whether it has moved since it was last looked at.</summary>
    internal bool hasMoved { get; private set; }

    private bool isSwipe =>
        Vector2.Distance(_pointer.position, _pointer.startPosition) >= Fingers.current.swipeDistance * Screen.height / 1080;

    internal void moveTo(Vector2 position)
    {
        _pointer.position = position;
        hasMoved = true;
    }

    internal void press(Vector2 position)
    {
        _lastPosition = position;
        moveTo(position);
        _pointer.movement = Vector2.Zero;
        _pointer.startPosition = position;
        _pointer.isDown = true;
        // hover sets _pointer.touched, from which the targets below are read, so it comes first.
        hover(Pointer.topmost(position));
        hasMoved = false;
        // A shut gate takes away the press targets, but hovering has already been told.
        var touched = Pointer.isShutOff(_pointer.touched) ? null : _pointer.touched;
        _clicked = PointerCalls.find<IPointerClick>(touched);
        _pointer.pressed = PointerCalls.find<IPointerDown>(touched) ?? _clicked;
        _pointer.canClick = true;
        _dragged = PointerCalls.find<IDrag>(touched);
        PointerCalls.tell<IPointerDown>(_pointer.pressed, _pointer, static (x, e) => x.onPointerDown(e));
        PointerCalls.tell<IDrag>(_dragged, _pointer, static (x, e) => x.onDragPossible(e));
    }

    /// <summary>Tells everybody concerned how far the finger has come.</summary>
    internal void follow()
    {
        if (!hasMoved)
            return;
        hasMoved = false;
        _pointer.movement = _pointer.position - _lastPosition;
        _lastPosition = _pointer.position;
        if (_pointer.isDown && !_pointer.isDragging && _dragged != null)
            beginDrag();
        // The gate only has to exist here, open or not; without one a long slide can still end as
        // a click.
        if (_pointer.isDown && isSwipe && PointerCalls.find<IPressGate>(_clicked) != null)
            _pointer.canClick = false;
        hover(Pointer.topmost(_pointer.position));
        if (_pointer.isDragging)
            PointerCalls.tell<IDrag>(_dragged, _pointer, static (x, e) => x.onDrag(e));
    }

    internal void release(bool isCancelled, bool staysOver)
    {
        // Settles the moves since the last frame first, so the click test sees the present object
        // and a late drag can still cancel the click.
        follow();
        _pointer.isDown = false;
        var pressed = _pointer.pressed;
        _pointer.pressed = null;
        PointerCalls.tell<IPointerUp>(pressed, _pointer, static (x, e) => x.onPointerUp(e));
        // The finger must be over the same click target, and the gate is asked again since it may
        // have shut during the press.
        if (_pointer.canClick && !isCancelled && _clicked != null && PointerCalls.find<IPointerClick>(_pointer.touched) == _clicked
            && !Pointer.isShutOff(_clicked))
            PointerCalls.tell<IPointerClick>(_clicked, _pointer, static (x, e) => x.onPointerClick(e));
        if (_pointer.isDragging)
            PointerCalls.tell<IDrag>(_dragged, _pointer, static (x, e) => x.onDragEnd(e));
        _pointer.isDragging = false;
        _clicked = _dragged = null;
        if (!staysOver)
            hover(null);
    }

    internal void leave() => hover(null);

    /// <summary>Under a mouse at rest, too, buttons come, go and are covered.</summary>
    internal void lookAgain()
    {
        if (!_pointer.isDown)
            hover(Pointer.topmost(_pointer.position));
    }

    internal void wheel(Vector2 turned)
    {
        _pointer.wheel = turned;
        var touched = Pointer.topmost(_pointer.position);
        PointerCalls.tell<IWheel>(PointerCalls.find<IWheel>(touched), _pointer, static (x, e) => x.onWheel(e));
    }

    private void beginDrag()
    {
        if (Vector2.Distance(_pointer.position, _pointer.startPosition) < _dragDistance * Screen.height / 1080)
            return;
        _pointer.isDragging = true;
        // If the pressed object is also the dragged one, it stays pressed and hears onPointerUp at
        // the real release.
        if (_pointer.pressed != _dragged)
        {
            // The press has become a scroll: the button below the finger is let go without a click.
            var pressed = _pointer.pressed;
            _pointer.pressed = null;
            _pointer.canClick = false;
            PointerCalls.tell<IPointerUp>(pressed, _pointer, static (x, e) => x.onPointerUp(e));
        }
        else
            _pointer.canClick = false;
        PointerCalls.tell<IDrag>(_dragged, _pointer, static (x, e) => x.onDragBegin(e));
    }

    /// <summary>
    /// Exits go out before enters, and common ancestors hear neither: moving between two buttons of
    /// one panel leaves the panel entered.
    /// </summary>
    private void hover(SceneObject? touched)
    {
        _pointer.touched = touched;
        for (var i = 0; i < _entered.Count; i++)
        {
            var left = _entered[i];
            if (isAbove(left, touched))
                continue;
            // Stepping back keeps the next entry, which slides into this slot, from being skipped.
            _entered.RemoveAt(i--);
            PointerCalls.tell<IPointerExit>(left, _pointer, static (x, e) => x.onPointerExit(e));
        }
        for (var at = touched?.transform; at != null; at = at.parent)
        {
            if (_entered.Contains(at.sceneObject))
                continue;
            _entered.Add(at.sceneObject);
            PointerCalls.tell<IPointerEnter>(at.sceneObject, _pointer, static (x, e) => x.onPointerEnter(e));
        }
    }

    /// <summary>
    /// An object counts as above itself; with null nothing does, so hover(null) empties the list.
    /// </summary>
    private static bool isAbove(SceneObject ancestor, SceneObject? touched)
    {
        for (var at = touched?.transform; at != null; at = at.parent)
            if (at.sceneObject == ancestor)
                return true;
        return false;
    }
}
