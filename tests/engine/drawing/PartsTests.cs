/*
 * Changes a small scene in many ways and checks that redrawing only the changed parts leaves
 * nothing wrong on the screen. The constructor sets the screen size and makes the main camera in
 * the world of the test; show adds sprites, and prepare sets up one named change and returns the
 * action that applies it for a frame number. The tests make a PartsCheck after the scene is built,
 * then alternate between changing something and calling its draw, which has to return 0. They also
 * read drawn, the share of the screen that was painted. Window, Sunset and Fault provide a clip, a
 * gradient and a failure.
 */
using System.Numerics;
using System.Reflection;
using SkiaSharp;
using Velmora.Engine;
using Xunit;

namespace Velmora.Tests.Engine.Drawing;

/// <summary>Whatever changes on the screen is drawn anew, and nothing else.</summary>
public sealed class PartsTests : IDisposable
{
    /// <summary>
    /// Field initialisers run before the constructor body, so this world exists by the time the
    /// camera is made. xUnit builds a new instance for each test case, so no scene carries over to
    /// the next.
    /// </summary>
    private readonly World _world = new();

    public PartsTests()
    {
        Screen.resize(320, 320);
        new SceneObject("Main Camera").add<Camera>().backgroundColor = new Color(0.1f, 0.2f, 0.3f);
    }

    public void Dispose() => _world.Dispose();

    /// <summary>
    /// Limits what its children show: to the rectangle area while shape is null, otherwise to the
    /// form of shape.
    /// </summary>
    private sealed class Window : DrawScope
    {
        internal Rect area = new(-2, -2, 4, 4);
        internal Drawable? shape;

        protected override void enter(ref DrawContext context)
        {
            if (shape != null)
                context.maskChildren(shape);
            else
                context.clip(transform, area);
        }
    }

    /// <summary>
    /// Makes a dictionary fail on lookup: hashing "_Saturation" throws, while another key such as
    /// "_Other" hashes to its length, 6, and can be stored as usual.
    /// </summary>
    private sealed class Fault : IEqualityComparer<string>
    {
        public bool Equals(string? a, string? b) => a == b;

        public int GetHashCode(string name) => name == "_Saturation" ? throw new TimeZoneNotFoundException() : name.Length;
    }

    /// <summary>
    /// Changes in the colours of two corners alone. Its bounds and its place stay the same, so a
    /// check that compares only rectangles would miss it.
    /// </summary>
    private sealed class Sunset : Drawable
    {
        internal float dusk;

        public override Rect localBounds => new(-4, 0, 3, 3);

        protected override void draw(Painter painter)
        {
            var sky = new Quad(localBounds, default, Color.white);
            // Red stays at 1 while green and blue sink to dusk, so these two corners go from white
            // towards red.
            sky.colorC = sky.colorD = new Color(1, dusk, dusk);
            painter.draw(null, in sky);
        }
    }

    /// <summary>Ways in which one thing in a scene changes; each is called for every frame with its number.</summary>
    public static readonly TheoryData<string> changes =
        ["moves", "fades", "fades towards one side", "turns", "greys", "changes its material", "shows another picture",
            "shows another part of its picture", "is painted over", "comes and goes", "changes places", "is clipped",
            "is passed by a window", "is cut out", "is cut out of", "glows", "fills up", "writes", "sparkles", "leaves a trail",
            "is a camera's picture", "is the background", "is looked at", "moves where no camera fills the screen"];

    [Theory]
    [MemberData(nameof(changes))]
    public void whatChangesIsDrawnAnew(string how)
    {
        // The second sprite is half transparent and shifted by only 0.4 and 0.2 units, so it
        // overlaps the first: when one changes, the other has to be mixed in again. The third lies
        // far off and is opaque.
        var thing = show(Pictures.fourColors(), 1, 1);
        show(Pictures.plain(0x80FF8000), 1.4f, 1.2f);
        show(Pictures.plain(0xFF204060), -3.5f, -3.5f);
        var change = prepare(how, thing);
        // Made after prepare, so whatever prepare adds to the scene is there before the first
        // picture.
        using var check = new PartsCheck();
        for (var frame = 0; frame < 30; frame++)
        {
            change(frame);
            _world.frame();
            // The name and the frame stand on both sides only so that a failure tells which change
            // broke in which frame.
            Assert.Equal((how, frame, 0), (how, frame, check.draw()));
        }
    }

    [Fact]
    public void whatCouldNotBeDrawnIsMadeUpForByTheNextPicture()
    {
        // Starts at (-2, -2) and later goes to (2, 2), so the place it leaves and the place it
        // reaches don't touch.
        var thing = show(Pictures.fourColors(), -2, -2);
        using var check = new PartsCheck();
        check.draw();
        // A material that fails while the picture is drawn, and not before. The place that the thing has left comes after it.
        var broken = new Material("UI/Desaturate");
        // Reached by reflection because the property isn't public; renaming it breaks this test at
        // run time, not at compile time. The entry "_Other" keeps the dictionary from being empty,
        // since an empty one can answer a lookup without hashing the key.
        typeof(Material).GetProperty("numbers", BindingFlags.Instance | BindingFlags.NonPublic)!
            .SetValue(broken, new Dictionary<string, float>(new Fault()) { ["_Other"] = 0 });
        (thing.transform.localPosition, thing.material) = (new Vector3(2, 2, 0), broken);
        // Fails twice to show that a picture broken off isn't taken for finished: the second
        // attempt has to come to the same material again. Assert.Throws accepts only this exact
        // exception type.
        for (var i = 0; i < 2; i++)
            Assert.Throws<TimeZoneNotFoundException>(() => check.draw());
        // Without the material the sprite can be drawn again. This picture must now repair both
        // the place that was left and the new one, although nothing has moved since the failures.
        thing.material = null;
        Assert.Equal(0, check.draw());
    }

    /// <summary>The game rests at half the rate only while that can't be seen.</summary>
    [Theory]
    [InlineData("moves")]
    [InlineData("greys")]
    [InlineData("is a camera's picture")]
    public void aScreenIsStillUntilSomethingOnItChanges(string how)
    {
        // Written out in full because Drawing alone would mean the namespace of these tests.
        var (thing, motion) = (show(Pictures.fourColors(), 1, 1), Velmora.Engine.Drawing.current.motion);
        var change = prepare(how, thing);
        using var check = new PartsCheck();
        motion.isOn = true;
        // Ten pictures without a change let the motion come to rest; the loop after it then
        // changes something before each picture, and a single change must end the rest at once.
        for (var i = 0; i < 10; i++)
            check.draw();
        Assert.True(motion.isStill);
        for (var frame = 1; frame < 5; frame++)
        {
            change(frame);
            check.draw();
            Assert.False(motion.isStill);
        }
    }

    [Fact]
    public void onlyWhatMovesIsDrawn()
    {
        var thing = show(Pictures.fourColors(), 1, 1);
        for (var x = -5; x < 5; x++)
            show(Pictures.plain(0xFF204060), x, -2);
        using var check = new PartsCheck();
        check.draw();
        // A share of the screen: 1 for the first picture, which paints all of it, and 0 when
        // nothing has changed.
        Assert.Equal(1, check.drawn);
        check.draw();
        Assert.Equal(0, check.drawn);
        // In a view of ten by ten units, a sprite of one unit covers 0.01. Moved by half a unit,
        // its old and new places together cover 0.015; the upper bound leaves room for somewhat
        // larger pieces.
        thing.transform.localPosition = new Vector3(1.5f, 1, 0);
        check.draw();
        Assert.InRange(check.drawn, 0.01f, 0.08f);
        // Also when another picture is now the last one to be drawn.
        thing.sortingOrder = 1;
        // The lower bound is 0 here because the sprite overlaps none of the others, so a new order
        // needn't change a pixel.
        check.draw();
        Assert.InRange(check.drawn, 0, 0.08f);
        thing.sprite = Pictures.plain(0xFF808080);
        check.draw();
        Assert.InRange(check.drawn, 0.01f, 0.08f);
        // Less than anybody sees, until it adds up.
        var pictures = 0;
        // The steps add up to 0.02 units, which is 0.64 of a pixel if ten units fill the 320
        // pixels. So a few pictures must be drawn, not none and not a hundred.
        for (var i = 0; i < 100; i++)
        {
            thing.transform.localPosition += new Vector3(0.0002f, 0, 0);
            check.draw();
            pictures += check.drawn > 0 ? 1 : 0;
        }
        Assert.InRange(pictures, 4, 15);
    }

    /// <summary>
    /// Does the setup once, at the call, and returns the part that runs for each frame. A name in
    /// changes needs a case here, or the default case throws.
    /// </summary>
    private static Action<int> prepare(string how, SpriteRenderer thing)
    {
        switch (how)
        {
            case "moves":
                // Along all edges of the screen.
                return frame => thing.transform.localPosition = new Vector3(MathF.Sin(frame) * 5, MathF.Cos(frame) * 5, 0);
            case "fades":
                // The remainder is taken first, so the alpha runs 0, 0.25, 0.5, 0.75, 1 and starts
                // again; at 0 the sprite has to vanish.
                return frame => thing.color = new Color(1, 1, 1, frame % 5 / 4f);
            case "fades towards one side":
                var sunset = new SceneObject("sunset").add<Sunset>();
                return frame => sunset.dusk = 1 - frame / 30f;
            case "turns":
                return frame => thing.transform.angle = frame * 7;
            case "greys":
                thing.material = new Material("UI/Desaturate");
                // Only a number inside the material changes; no property of the renderer is set.
                return frame => thing.material.setFloat("_Saturation", frame / 30f);
            case "changes its material":
                Material[] materials = [new("UI/Desaturate"), new("UI/Desaturate")];
                materials[0].setFloat("_Saturation", 0);
                materials[1].setFloat("_Saturation", 1);
                // Whole-number division gives 0, 0, 1, 1, 0, so each material stays for two frames
                // and frames without a change are tested too.
                return frame => thing.material = materials[frame / 2 % 2];
            case "shows another picture":
                Sprite[] sprites = [Pictures.plain(0xFFFFFFFF), Pictures.fourColors()];
                return frame => thing.sprite = sprites[frame / 2 % 2];
            case "shows another part of its picture":
                var texture = thing.sprite!.texture!;
                // Both parts are 30 by 30 pixels of the same texture, so neither size nor texture
                // tells them apart, only the place within it: they lie in quarters of different
                // colours.
                Sprite[] parts = [new(texture, new Rect(10, 10, 30, 30)), new(texture, new Rect(60, 10, 30, 30))];
                return frame => thing.sprite = parts[frame / 2 % 2];
            case "is painted over":
                return frame =>
                {
                    thing.sprite!.texture!.pixels.Erase(new SKColor((byte)(frame * 8), 90, 0));
                    // The pixels are written straight into the bitmap, so the texture has to be
                    // told.
                    thing.sprite.texture.markChanged();
                };
            case "comes and goes":
                return frame => thing.sceneObject.setActive(frame % 3 > 0);
            case "changes places":
                return frame => thing.sortingOrder = frame % 2;
            case "is clipped":
                var window = new SceneObject("window").add<Window>();
                thing.transform.setParent(window.transform);
                // The width grows from 0 to 3.625, so the window starts empty and its right edge
                // passes over the sprite.
                return frame => window.area = new Rect(-2, -2, frame / 8f, 4);
            case "is passed by a window":
                var frameOfWindow = new SceneObject("window").add<Window>().transform;
                thing.transform.setParent(frameOfWindow);
                return frame =>
                {
                    frameOfWindow.localPosition = new Vector3(frame / 8f, 0, 0);
                    // Set after the window has moved, which would otherwise carry its child along.
                    // The sprite stays in place and only the edge of the clip passes over it.
                    thing.transform.position = Vector3.One;
                };
            case "is cut out":
                var masked = new SceneObject("mask").add<Window>();
                thing.transform.setParent(masked.transform);
                masked.shape = show(Pictures.plain(0xFFFFFFFF), 0, 0);
                // The shape is a sprite of the scene itself; in a clear colour it cuts without
                // showing as a picture of its own.
                masked.shape.color = Color.clear;
                return frame => masked.shape.transform.localPosition = new Vector3(frame / 15f, 1, 0);
            case "is cut out of":
                thing.maskInteraction = MaskInteraction.VisibleOutsideMask;
                var mask = new SceneObject("mask").add<SpriteMask>();
                mask.sprite = Pictures.plain(0xFFFFFFFF);
                return frame => mask.transform.localPosition = new Vector3(frame / 15f, 1, 0);
            case "glows":
                thing.material = new Material();
                return frame => thing.material.blendMode = frame % 2 == 0 ? BlendMode.Additive : BlendMode.Normal;
            case "fills up":
                var image = new SceneObject("image", new SceneObject("canvas").add<Canvas>().transform).add<Image>();
                image.sprite = Pictures.fourColors();
                image.type = ImageType.Filled;
                return frame => image.fillAmount = frame / 30f;
            case "writes":
                var label = new SceneObject("label", new SceneObject("canvas").add<Canvas>().transform).add<Label>();
                // Division comes before joining, so frames 0 and 1 both write "No. 0" and frame 2
                // writes "No. 1".
                return frame => label.text = "No. " + frame / 2;
            case "sparkles":
                var sparks = new SceneObject("sparks").add<ParticleEffect>();
                sparks.sprites = [Pictures.plain(0xFFFFFFFF, 20, 20)];
                (sparks.loops, sparks.rate, sparks.speed) = (true, 40, new Between(3));
                // Nothing to do for a frame: the particles move on by themselves in World.frame.
                return static _ => { };
            case "leaves a trail":
                var trail = thing.sceneObject.add<TrailRenderer>();
                // The sprite stops at frame 10; from then on only the trail can still change.
                return frame => thing.transform.localPosition = new Vector3(MathF.Sin(Math.Min(frame, 10)) * 4, Math.Min(frame, 10) / 3f, 0);
            case "is a camera's picture":
                var (picture, camera) = (new Texture(50, 50), new SceneObject("camera").add<Camera>());
                (camera.enabled, camera.backgroundColor) = (false, new Color(1, 1, 0));
                show(new Sprite(picture), -3, 3);
                return frame =>
                {
                    camera.orthographicSize = 2 + frame / 10f;
                    camera.render(picture);
                };
            case "is the background":
                return static frame => Camera.main!.backgroundColor = new Color(frame / 30f, 0, 0);
            case "moves where no camera fills the screen":
                Camera.main!.backgroundColor = null;
                goto case "moves";
            case "is looked at":
                // The view narrows from 5 to 2.1, so everything on the screen shifts and grows
                // though no sprite has changed.
                return static frame => Camera.main!.orthographicSize = 5 - frame / 10f;
            default:
                throw new ArgumentOutOfRangeException(nameof(how), how, null);
        }
    }

    private static SpriteRenderer show(Sprite sprite, float x, float y)
    {
        var renderer = new SceneObject("sprite").add<SpriteRenderer>();
        renderer.transform.localPosition = new Vector3(x, y, 0);
        renderer.sprite = sprite;
        return renderer;
    }
}
