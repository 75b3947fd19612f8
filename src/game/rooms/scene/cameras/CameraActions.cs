using System.Numerics;
using Velmora.Game.Match3.Model;
using Velmora.Game.Rooms.Scene.Ui;
using CameraMoveType = Velmora.Game.Rooms.Scene.Cameras.CameraMoveComponent.CameraMoveType;

namespace Velmora.Game.Rooms.Scene.Cameras;

/// <summary>All that the room asks of its camera.</summary>
public sealed class CameraActions : Component
{
    private readonly List<Action> _waiting = [];
    private CameraCalculationComponent _calculationComponent = null!;
    private CameraMoveComponent _moveComponent = null!;
    private CameraZoomComponent _zoomComponent = null!;
    private CameraScrollComponent _scrollComponent = null!;

    public event Action? zoomEnded;

    /// <summary>Raised at the end of a move that asked for it.</summary>
    public event Action<CameraMoveType> moveToDestinationEnded = delegate { };

    public bool isMoving { get; private set; }

    public void init(ScrollRules scrollRules)
    {
        _moveComponent.init(scrollRules);
        _zoomComponent.init(scrollRules);
        _scrollComponent.init(scrollRules);
    }

    /// <summary>Shows the whole room, or goes back to its usual size.</summary>
    public void startZoom()
    {
        _zoomComponent.changeZoomState();
        _scrollComponent.setScrollEnabled(false);
    }

    public void moveTo(Vector3 destination, CameraMoveType moveType, bool useFinishCallback)
    {
        isMoving = isActiveAndEnabled;
        _moveComponent.moveTo(destination, moveType, useFinishCallback);
    }

    /// <summary>To the left or the right end of the room.</summary>
    public void moveTo(Directions direction, float time)
    {
        isMoving = isActiveAndEnabled;
        _moveComponent.moveTo(direction, time, true);
    }

    /// <summary>To a share of the way from the left end of the room to the right.</summary>
    public void moveTo(float value, float time)
    {
        isMoving = isActiveAndEnabled;
        _moveComponent.moveTo(value, time, true);
    }

    public void stopMoving()
    {
        isMoving = false;
        _moveComponent.stopMoving();
    }

    public void setScrollEnabled(bool flag)
    {
        if (isActiveAndEnabled)
            _scrollComponent.setScrollEnabled(flag);
    }

    public void makeScreenshot() => get<CameraScreenshotComponent>()?.makeScreenshot();

    public bool isObjectVisible(Vector3 objCenterPos, SceneObject obj) =>
        _calculationComponent.isObjectVisible(objCenterPos.AsVector2(), obj);

    public float getDistanceToObjectCenter(Vector3 objCenterPos) =>
        _calculationComponent.getDistanceToObjectCenter(objCenterPos.AsVector2());

    /// <summary>Whether no palette is fully in view, and which is nearest then.</summary>
    public bool isNeedToMoveToNearestPalette(RoomItemIcon_ItemHaveVariants[] variantIcons, out float minDistance, out int variantIndex)
    {
        (minDistance, variantIndex) = (1000, 0);
        foreach (var (index, icon) in variantIcons.Index())
        {
            if (isObjectVisible(icon.transform.position, icon.getView()))
                return false;
            if (getDistanceToObjectCenter(icon.transform.position) is var distance && distance < minDistance)
                (minDistance, variantIndex) = (distance, index);
        }
        return true;
    }

    /// <summary>Calls back once the camera stands still; at once when it does.</summary>
    public void ensureMoveEnded(Action? onMoveEnded)
    {
        if (!isMoving)
            onMoveEnded?.Invoke();
        else if (onMoveEnded != null)
            _waiting.Add(onMoveEnded);
    }

    protected override void onCreated()
    {
        _calculationComponent = sceneObject.add<CameraCalculationComponent>();
        _moveComponent = sceneObject.add<CameraMoveComponent>();
        _zoomComponent = sceneObject.add<CameraZoomComponent>();
        _scrollComponent = sceneObject.add<CameraScrollComponent>();
        _zoomComponent.zoomEnded += onZoomEnded;
        _moveComponent.moveEnded += onMoveEnded;
        _moveComponent.cameraMoveToDestinationFinished += moveType => moveToDestinationEnded(moveType);
    }

    /// <summary>A move that was asked for as a level began never started.</summary>
    protected override void onEnabled() => onMoveEnded();

    private void onZoomEnded()
    {
        _scrollComponent.setScrollEnabled(true);
        zoomEnded?.Invoke();
    }

    private void onMoveEnded()
    {
        isMoving = false;
        var waiting = _waiting.ToArray();
        _waiting.Clear();
        foreach (var callback in waiting)
            callback();
    }
}
