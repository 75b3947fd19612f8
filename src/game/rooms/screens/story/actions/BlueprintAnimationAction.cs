/*
 * Reveals the blueprint strips of the current room by animating the shift of a mask material, with
 * an optional trail along the edge. onEnter shows the blueprint, then starts reveal, runTrail and
 * move side by side; the camera's move, not the reveal, decides when the action finishes. The
 * camera's former size and place are kept in a static, because end is called from another action,
 * FinishBlueprintAnimationAction.
 */
using System.Numerics;
using Velmora.Game.Rooms.Scene;

namespace Velmora.Game.Rooms.Screens.Story.Actions;

/// <summary>Draws the blueprint over the room along a slanted edge, while the camera moves.</summary>
public sealed class BlueprintAnimationAction : StoryAction
{
    private const float TRAIL_LINGERS = 0.2f;

    private static readonly Shared<(Camera camera, float size, Vector3 position)?> _initialCameraProps = new();

    [Field] private Material? _material;
    [Field] private SceneObject? _trailPrefab;
    [Field] private float _from;
    [Field] private float _to = 1;
    [Field] private float _angle = -45;
    [Field] private float _duration = 3;
    [Field] private Ease _easeing = Ease.Linear;
    [Field] private float _falloff = 0.1f;
    [Field] private float _cameraSizeFrom = 5;
    [Field] private float _cameraSizeTo = 5;
    [Field] private Vector3 _cameraPositionFrom;
    [Field] private Vector3 _cameraPositionTo;
    [Field] private float _cameraMoveDuration = 3;

    public override IEnumerable<Sprite?> pictures => strips.Select(static strip => strip.sprite);

    /// <summary>
    /// Strips without a sprite are dropped here, which aspectOf relies on; no scene or no blueprint
    /// gives an empty list.
    /// </summary>
    private static List<SpriteRenderer> strips =>
        RoomSceneManager.findInstance()?.roomDataManager.currentRoom.bluePrint?.FindAll(static strip => strip.sprite != null) ?? [];

    /// <summary>
    /// At the default -45 degrees this is -1, so subtracting it lengthens the sweep of the mask.
    /// </summary>
    private float slope => MathF.Tan(float.DegreesToRadians(_angle));

    /// <summary>Puts the cameras back to where the drawing found them, and takes the blueprint away.</summary>
    internal static void end()
    {
        // With nothing saved, or the camera gone, only the masks and the blueprint are taken away.
        if (_initialCameraProps.value is var (camera, size, position) && exists(camera))
        {
            camera.transform.localPosition = position;
            setSize(camera, size);
        }
        _initialCameraProps.reset();
        strips.ForEach(static strip => strip.material = null);
        RoomScreens.model.runCommand("hideRoomBlueprint");
    }

    protected override void onEnter()
    {
        RoomScreens.model.runCommand("showRoomBlueprintImmidiately");
        var drawing = strips;
        reveal(drawing);
        if (_trailPrefab != null && drawing.Count > 0)
            runTrail(_trailPrefab, drawing);
        finishAfter(RoomScreens.camera?.get<Camera>() is { } camera ? move(camera) : Delay.seconds(_cameraMoveDuration));
    }

    private static float aspectOf(SpriteRenderer strip) => (float)strip.sprite!.width / strip.sprite.height;

    private static void setSize(Camera camera, float size)
    {
        camera.orthographicSize = size;
        World.current.find("UI Camera")?.get<Camera>()?.orthographicSize = size;
    }

    private void reveal(List<SpriteRenderer> pictures)
    {
        _material ??= Resources.load<Material>("Materials/GradientMask")!;
        foreach (var picture in pictures)
        {
            // Each strip needs its own copy, since aspect ratio and shift differ from strip to
            // strip.
            var mask = picture.material = _material.copy();
            mask.setFloat("_Angle", _angle);
            mask.setFloat("_AspectRatio", aspectOf(picture));
            mask.setFloat("_Smoothstep", _falloff);
        }
        setShift(_from);
        // _from is a raw shift, but _to is a share of the full way, the sum of the aspect ratios
        // minus the slope: two strips of 1.5 at -45 degrees give 3 + 1 = 4.
        Tween.value(_from, (pictures.Sum(aspectOf) - slope) * Math.Clamp(_to, 0, 1), _duration, setShift).ease(_easeing).on(machine);

        void setShift(float shift)
        {
            foreach (var picture in pictures)
            {
                // The strips share one sweep, each taking what the ones before it leave: a shift
                // of 2 over strips of 1.5 gives 2, then 0.5. The material is null once end has
                // run.
                picture.material?.setFloat("_Shift", shift);
                shift -= aspectOf(picture);
            }
        }
    }

    private void runTrail(SceneObject template, List<SpriteRenderer> pictures)
    {
        var area = pictures.Aggregate(new Rect(), static (all, picture) => all.union(picture.worldBounds));
        // Half the sideways lean of the edge over the height: 10 high at -45 degrees gives -5, so
        // the trail starts 5 left of the area and ends 5 right of it.
        var overhang = area.height * slope / 2;
        var trail = template.copy(pictures[0].transform.parent);
        trail.setLayerOfAll(pictures[0].sceneObject.layer);
        (trail.transform.position, trail.transform.angle) = (new Vector3(area.x + overhang, area.center.Y, 0), _angle);
        trail.transform.tweenPosition(new Vector3(area.max.X - overhang, area.center.Y, 0), _duration)
            .ease(_easeing).onComplete(() => trail.destroyAfter(TRAIL_LINGERS));
    }

    private Task move(Camera camera)
    {
        // A second drawing before end keeps the values saved first, since the camera may already
        // have been moved by then.
        if (_initialCameraProps.value?.camera != camera)
            _initialCameraProps.value = (camera, camera.orthographicSize, camera.transform.localPosition);
        Tween.value(_cameraSizeFrom, _cameraSizeTo, _cameraMoveDuration, size => setSize(camera, size)).on(camera);
        return Tween.value(_cameraPositionFrom, _cameraPositionTo, _cameraMoveDuration,
            place => camera.transform.localPosition = place with { Z = 0 }).on(camera).finished;
    }
}
