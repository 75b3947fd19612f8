namespace Velmora.Game.Rooms.Scene.Cameras;

/// <summary>Draws the camera back as far as the room fills the window, and brings it close again.</summary>
public sealed class CameraZoomComponent : Component
{
    private Camera _mainCamera = null!;
    private Rect _bounds;
    private float _initialSize;
    private bool _isZoomNow = true;

    public event Action? zoomEnded;

    public bool isZoomedOut => _mainCamera.orthographicSize > _initialSize;

    public void init(ScrollRules scrollRules) => _bounds = scrollRules.bounds;

    public void changeZoomState()
    {
        var size = _isZoomNow ? Math.Min(_bounds.height, _bounds.width / _mainCamera.aspect) / 2 : _initialSize;
        // A change of mind half way turns it round.
        _isZoomNow = !_isZoomNow;
        Tween.killAll(this);
        Tween.value(_mainCamera.orthographicSize, size, 1, now => _mainCamera.orthographicSize = now)
            .on(this).ease(Ease.InOutSine).onComplete(() => zoomEnded?.Invoke());
    }

    protected override void onCreated()
    {
        _mainCamera = get<Camera>()!;
        _initialSize = _mainCamera.orthographicSize;
    }
}
