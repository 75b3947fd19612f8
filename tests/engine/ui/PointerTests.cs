/*
 * Checks which object receives pointer events and in what order, for colliders in the world and
 * for elements on the canvas. Ear writes down what it hears and Lamp remembers whether the pointer
 * is over it; both are put on objects next to what can be hit. The tests send screen positions
 * through the stage, where 720, 540 is the middle of the screen, then compare the records. Since
 * the stage runs a frame per event, the recorded order also covers events of different frames.
 */
using System.Numerics;
using Velmora.Engine;
using Xunit;

namespace Velmora.Tests.Engine.Ui;

public sealed class PointerTests : IDisposable
{
    private readonly InterfaceStage _stage = new();

    public void Dispose() => _stage.Dispose();

    private sealed class Ear : Component, IPointerDown, IPointerUp, IPointerExit, IPointerClick
    {
        internal List<string> heard { get; } = [];

        internal Vector2 lastMovement { get; private set; }

        void IPointerDown.onPointerDown(PointerEvent pointer) => heard.Add("down");

        void IPointerUp.onPointerUp(PointerEvent pointer) => heard.Add("up");

        void IPointerClick.onPointerClick(PointerEvent pointer) => heard.Add("click");

        void IPointerExit.onPointerExit(PointerEvent pointer)
        {
            heard.Add("exit");
            // Kept at the exit only, so a test can read how far the pointer moved in the step that
            // left the object.
            lastMovement = pointer.movement;
        }
    }

    private Ear cell(float x)
    {
        // Made without a parent, so it stands in the world and not on the canvas, and is hit
        // through its collider.
        var made = new SceneObject("Cell");
        made.transform.localPosition = new Vector3(x, 0, 0);
        made.add<BoxCollider>().size = Vector2.One;
        return made.add<Ear>();
    }

    [Fact]
    public void a_press_belongs_to_what_was_pressed_and_up_comes_before_exit()
    {
        Ear pressed = cell(0), other = cell(1);
        _stage.press(new Vector2(720, 540));
        _stage.release(new Vector2(720, 540));
        Assert.Equal(["down", "up", "click", "exit"], pressed.heard);

        pressed.heard.Clear();
        _stage.press(new Vector2(720, 540));
        // Leaves the first cell for the second while still pressed. The first hears exit now and
        // up later, but no click; the second gets neither down nor up, only the exit when the
        // finger goes.
        _stage.move(new Vector2(820, 550));
        Assert.Equal(new Vector2(100, 10), pressed.lastMovement);
        _stage.release(new Vector2(820, 550));
        Assert.Equal(["down", "exit", "up"], pressed.heard);
        Assert.Equal(["exit"], other.heard);
    }

    private sealed class Lamp : Component, IPointerEnter, IPointerExit
    {
        internal bool isLit { get; private set; }

        void IPointerEnter.onPointerEnter(PointerEvent pointer) => isLit = true;

        void IPointerExit.onPointerExit(PointerEvent pointer) => isLit = false;
    }

    [Fact]
    public void under_a_mouse_at_rest_a_button_that_comes_is_lit_and_pressed_and_one_that_is_covered_goes_dark()
    {
        // The mouse moves only this once. Later changes of the lamp therefore have to come from
        // looking again at what lies under a resting pointer.
        RawInput.current.add(new InputEvent(InputKind.PointerMoved, 0, new Vector2(720, 540)));
        _stage.world.frame();
        var button = _stage.element("Button", 100, 100).sceneObject.add<Image>().sceneObject.add<Button>();
        var lamp = button.sceneObject.add<Lamp>();
        var clicks = 0;
        button.click.add(() => clicks++);
        Assert.True(isLitAfterRest());
        _stage.click(button.transform);
        Assert.Equal(1, clicks);

        // Added to the canvas after the button and larger than it, so it lies on top and takes the
        // pointer away. Hiding it must light the button again without any movement.
        var cover = _stage.element("Popup", 300, 300).sceneObject;
        cover.add<Image>();
        Assert.False(isLitAfterRest());
        cover.setActive(false);
        Assert.True(isLitAfterRest());

        bool isLitAfterRest()
        {
            for (var i = 0; i < 10; i++)
                _stage.world.frame();
            return lamp.isLit;
        }
    }

    [Fact]
    public void the_interface_covers_the_board_unless_its_group_lets_touches_through()
    {
        var below = cell(0);
        var sheet = _stage.element("Sheet", 300, 300).sceneObject;
        // Fully transparent, yet it still has to stop touches: what counts is the Image, not its
        // colour.
        sheet.add<Image>().color = Color.clear;
        var group = sheet.add<CanvasGroup>();
        _stage.press(new Vector2(720, 540));
        // Read between press and release, while the finger is sure to be in the list.
        Assert.True(Fingers.current.list[0].startedOverInterface);
        _stage.release(new Vector2(720, 540));
        Assert.Empty(below.heard);
        group.blocksTouches = false;
        _stage.click(sheet.transform);
        Assert.Contains("click", below.heard);
    }

    [Fact]
    public void touches_follow_masks_and_turned_elements()
    {
        var window = _stage.element("Window", 200, 200);
        window.sceneObject.add<RectMask>();
        // The button covers 80 to 180 above the middle, but the mask ends at 100. A touch at 150
        // is on the button and cut off, while one at 90 hits the visible strip.
        var button = _stage.element("Button", 100, 100, window, 0, 130).sceneObject.add<Image>().sceneObject.add<Button>();
        var clicks = 0;
        button.click.add(() => clicks++);
        click(new Vector2(720, 540 + 150));
        Assert.Equal(0, clicks);
        click(new Vector2(720, 540 + 90));
        Assert.Equal(1, clicks);
        // Half a turn about the x axis flips the window upside down, so the visible strip moves
        // from 90 above the middle to 90 below.
        window.localRotation = new Vector3(180, 0, 0);
        // A depth scale of 0 leaves the transform without an ordinary inverse, and touches still
        // have to find the button.
        window.localScale = new Vector3(1, 1, 0);
        click(new Vector2(720, 540 + 90));
        Assert.Equal(1, clicks);
        click(new Vector2(720, 540 - 90));
        Assert.Equal(2, clicks);

        void click(Vector2 at)
        {
            _stage.press(at);
            _stage.release(at);
        }
    }

    [Fact]
    public void quick_touches_are_taps_or_swipes_and_the_lifted_finger_is_still_listed()
    {
        var told = new List<string>();
        // The count is taken during the up event, so 1 means that the lifted finger is still
        // listed; it is gone a frame later.
        Fingers.current.onUp += _ => told.Add("up " + Fingers.current.list.Count);
        Fingers.current.onTap += _ => told.Add("tap");
        Fingers.current.onSwipe += finger => told.Add("swipe " + finger.scaledMovement.X);
        _stage.press(new Vector2(100, 100));
        _stage.release(new Vector2(103, 100));
        _stage.press(new Vector2(100, 100));
        _stage.release(new Vector2(200, 100));
        _stage.press(new Vector2(100, 100));
        // Held for 15 frames without moving, the touch is too long for a tap and too short in
        // distance for a swipe, so only its up is told.
        for (var i = 0; i < 15; i++)
            _stage.world.frame();
        _stage.release(new Vector2(100, 100));
        Assert.Equal(["up 1", "tap", "up 1", "swipe 100", "up 1"], told);
        _stage.world.frame();
        Assert.Empty(Fingers.current.list);
    }
}
