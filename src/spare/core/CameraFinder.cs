namespace Velmora.Spare.Core;

/// <summary>
/// Gives the canvas on the same object a camera of another scene part, by its name, as soon as there is one. No template
/// has it today.
/// </summary>
public sealed class CameraFinder : Component
{
    [Field] private string _cameraName = "";

    private Camera? _camera;
    private Routine? _waitRoutine;

    /// <summary>Looks for the camera and says whether it is there.</summary>
    public bool getObject()
    {
        if (World.current.findAll<Camera>(includeInactive: true).Find(x => x.name == _cameraName) is not { } found)
            return false;
        _camera = found;
        return true;
    }

    /// <summary>Calls back with the camera, now or as soon as it exists.</summary>
    public void wait(Action<Camera>? callback)
    {
        if (getObject() || exists(_camera))
            callback?.Invoke(_camera!);
        else
            _waitRoutine = run(waitForCamera(callback));
    }

    public IEnumerator<Wait> waitForCamera(Action<Camera>? callback)
    {
        while (!getObject())
            yield return Wait.frame;
        callback?.Invoke(_camera!);
    }

    public void StopWaiting()
    {
        _waitRoutine?.stop();
        _waitRoutine = null;
    }

    protected override void onFirstFrame() => wait(camera =>
    {
        if (get<Canvas>() is { } canvas)
            canvas.renderCamera = camera;
    });

    protected override void onDestroyed() => StopWaiting();
}
