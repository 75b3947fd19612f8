/*
 * Checks that a canvas follows its camera and the window at once. The tests change the camera, the
 * window or the canvas and read positions straight away, without running a frame, so a value kept
 * from before the change would show. The two near overloads compare places to within 0.01 and
 * leave out the depth.
 */
using System.Numerics;
using Velmora.Engine;
using Xunit;

namespace Velmora.Tests.Engine.Ui;

public sealed class CanvasTests : IDisposable
{
    private readonly InterfaceStage _stage = new();

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void corners_are_right_at_once_when_the_camera_or_the_window_changes()
    {
        var corner = _stage.element("Corner", 100, 100);
        corner.anchorMin = corner.anchorMax = corner.pivot = Vector2.One;
        // The corner lies at half the camera's height times the window's shape: 5 × 4/3 = 6.6667.
        // Later it is 6 × 2 + 1 = 13, with the camera moved by 1 and a window twice as wide as
        // high.
        near(new Vector2(6.6667f, 5), corner.position);
        _stage.camera.orthographicSize = 6;
        near(new Vector2(8, 6), corner.position);
        _stage.camera.transform.localPosition = new Vector3(1, 2, -10);
        near(new Vector2(9, 8), corner.position);
        Screen.resize(2160, 1080);
        near(new Vector2(13, 8), corner.position);
        near(new Vector2(2160, 1080), _stage.camera.worldToScreen(corner.toWorld(Vector2.Zero)));
    }

    [Fact]
    public void the_scale_follows_the_matched_side()
    {
        Screen.resize(1920, 1080);
        Assert.Equal(1920, _stage.canvas.transform.rect.width, 1);
        _stage.canvas.match = 0;
        // With match 0 the width alone decides: 1440 units span 1920 pixels, a scale of 1.333. The
        // last argument counts decimals and is no tolerance.
        Assert.Equal(1440, _stage.canvas.transform.rect.width, 1);
        Assert.Equal(1920 / 1440f, _stage.canvas.scaleFactor, 3);
    }

    [Fact]
    public void another_render_camera_moves_it_and_without_any_it_covers_nothing()
    {
        var other = new SceneObject("Other").add<Camera>();
        other.depth = 1;
        other.transform.localPosition = new Vector3(100, 0, 0);
        _stage.canvas.renderCamera = other;
        near(new Vector2(100, 0), _stage.canvas.transform.position);
        other.sceneObject.destroy();
        // Both cameras have to go, since the test is about a canvas with none left.
        _stage.camera.sceneObject.destroy();
        Assert.Equal(default, _stage.canvas.pixelRect);
    }

    private static void near(Vector2 expected, Vector3 actual) => near(expected, new Vector2(actual.X, actual.Y));

    private static void near(Vector2 expected, Vector2 actual) =>
        Assert.True(Vector2.Distance(expected, actual) < 0.01f, $"expected {expected}, got {actual}");
}
