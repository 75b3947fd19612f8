using System.Numerics;
using Velmora.Engine;
using Xunit;

namespace Velmora.Tests.Engine;

public sealed class TransformTests : IDisposable
{
    private readonly World _world = new();

    public void Dispose() => _world.Dispose();

    private static void near(Vector2 expected, Vector2 actual) =>
        Assert.True(Vector2.Distance(expected, actual) < 1e-4f, $"expected {expected}, got {actual}");

    [Fact]
    public void a_new_parent_keeps_the_place_in_the_world_or_the_place_under_the_parent()
    {
        var parent = new SceneObject().transform;
        parent.localPosition = new Vector3(3, 1, 5);
        parent.angle = 90;
        parent.localScale = new Vector3(2, 2, 1);
        var child = new SceneObject().transform;
        child.localPosition = new Vector3(1, 0, 1);
        child.setParent(parent);
        near(new Vector2(1, 0), child.toWorld(Vector2.Zero));
        Assert.Equal(1, child.position.Z, 4);
        near(new Vector2(2, 0), child.toWorld(Vector2.UnitX));
        child.setParent(null, false);
        var kept = child.localPosition;
        child.setParent(parent, false);
        Assert.Equal(kept, child.localPosition);
    }

    [Theory]
    [InlineData(0, 180, -1, 1)]
    [InlineData(180, 0, 1, -1)]
    [InlineData(180, 180, -1, -1)]
    public void half_turns_about_the_flat_axes_mirror(float x, float y, float toX, float toY)
    {
        var turned = new SceneObject().transform;
        turned.localRotation = new Vector3(x, y, 0);
        near(new Vector2(toX, toY), turned.toWorld(Vector2.One));
    }

    [Fact]
    public void rectangles_follow_their_anchors_when_the_parent_grows()
    {
        var canvas = new SceneObject().transform;
        canvas.isRect = true;
        canvas.sizeDelta = new Vector2(100, 60);
        var child = new SceneObject("", canvas).transform;
        child.isRect = true;
        child.anchorMin = new Vector2(0, 1);
        child.anchorMax = new Vector2(1, 1);
        child.pivot = new Vector2(0.5f, 1);
        child.offsetMin = new Vector2(10, -20);
        child.offsetMax = new Vector2(-10, 0);
        Assert.Equal(new Rect(-40, -20, 80, 20), child.rect);
        near(new Vector2(0, 30), child.toWorld(Vector2.Zero));
        canvas.sizeDelta = new Vector2(200, 100);
        Assert.Equal(new Rect(-90, -20, 180, 20), child.rect);
        near(new Vector2(0, 50), child.toWorld(Vector2.Zero));
        child.setSize(0, 50);
        Assert.Equal(50, child.rect.width);
    }
}
