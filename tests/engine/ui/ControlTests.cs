/*
 * Puts controls on an InterfaceStage and tests them with simulated fingers. make gives a new
 * element an Image and one control, while makeList builds a scroll view with a button inside its
 * content. The tests press, move and release at screen places, then compare the control's state
 * with what its events told. Each finger step already runs one frame inside the stage, so a test
 * runs further frames only where something has to animate, glide or settle. xUnit creates a new
 * instance for each test case, so no stage is shared between cases.
 */
using System.Numerics;
using Velmora.Engine;
using Xunit;

namespace Velmora.Tests.Engine.Ui;

public sealed class ControlTests : IDisposable
{
    private readonly InterfaceStage _stage = new();

    public void Dispose() => _stage.Dispose();

    private T make<T>(string name, float x = 0, Transform? parent = null) where T : Component, new()
    {
        // x moves the element sideways from its parent's middle, which keeps two controls apart:
        // at -200 and 200, elements 100 wide do not overlap.
        var element = _stage.element(name, 100, 100, parent, x);
        element.sceneObject.add<Image>();
        return element.sceneObject.add<T>();
    }

    [Fact]
    public void a_button_clicks_only_when_it_and_its_groups_allow_it()
    {
        var panel = _stage.element("Panel", 500, 500);
        var group = panel.sceneObject.add<CanvasGroup>();
        var button = make<Button>("Button", 0, panel);
        var clicks = 0;
        button.click.add(() => clicks++);
        _stage.click(button.transform);
        // The button's own flag is still true here, so this click tests the group alone. The group
        // is switched back on afterwards so that the next click tests the button's flag alone.
        group.interactable = false;
        _stage.click(button.transform);
        group.interactable = true;
        button.interactable = false;
        _stage.click(button.transform);
        Assert.Equal(ControlState.Disabled, button.state);
        Assert.Equal(1, clicks);
        // Invoking the event directly goes past the interactable check: the disabled button still
        // raises the count from 1 to 2.
        button.click.invoke();
        Assert.Equal(2, clicks);
    }

    [Fact]
    public void a_pressed_button_gets_its_size_back_however_the_press_ends()
    {
        var button = make<Button>("Button");
        var at = _stage.screenPlace(button.transform);
        _stage.press(at);
        // The scale moves towards pressedScale over several frames; ten are enough to match it to
        // three decimals.
        for (var i = 0; i < 10; i++)
            _stage.world.frame();
        Assert.Equal(button.pressedScale, button.transform.localScale.X, 3);
        // Switching the object off in the middle of a press has to restore the scale at once, so
        // no frame runs before the exact comparison.
        button.sceneObject.setActive(false);
        Assert.Equal(1, button.transform.localScale.X);
        button.sceneObject.setActive(true);
        // Ends the press that began before the object was switched off, so that the next one
        // starts with a lifted finger.
        _stage.release(at);
        _stage.press(at);
        _stage.release(at);
        for (var i = 0; i < 30; i++)
            _stage.world.frame();
        Assert.Equal(1, button.transform.localScale.X, 3);
    }

    [Fact]
    public void toggles_of_a_group_take_turns_and_tell_only_what_differs()
    {
        var group = _stage.canvas.sceneObject.add<ToggleGroup>();
        Toggle first = make<Toggle>("A", -200), second = make<Toggle>("B", 200);
        first.group = second.group = group;
        var told = new List<string>();
        first.changed.add(on => told.Add("A" + on));
        second.changed.add(on => told.Add("B" + on));
        first.isOn = true;
        // Setting the same value again must tell nothing, hence a single ATrue in the list.
        first.isOn = true;
        _stage.click(second.transform);
        // Clicking the chosen toggle again leaves it on and silent. The click before it told
        // AFalse first and BTrue second, so the old choice is dropped before the new one is
        // announced.
        _stage.click(second.transform);
        Assert.Equal(["ATrue", "AFalse", "BTrue"], told);
        Assert.Same(second, group.chosen);
    }

    [Fact]
    public void a_slider_follows_the_finger_and_tells_only_what_differs()
    {
        var slider = make<Slider>("Slider");
        slider.max = 10;
        slider.isWhole = true;
        var told = new List<float>();
        slider.changed.add(told.Add);
        slider.value = 4.2f;
        // 4.2 was already rounded to 4, so this assignment changes nothing and is not told.
        slider.value = 4;
        var middle = _stage.screenPlace(slider.transform);
        // The slider is 100 wide and one unit is one pixel, so 20 right of the middle is 70
        // percent of the way: 7 out of 10. The move far beyond the end is held at 10, and the
        // release at the middle sets 5 by itself.
        _stage.press(middle + new Vector2(20, 0));
        _stage.move(middle + new Vector2(500, 0));
        _stage.release(middle);
        Assert.Equal([4, 7, 10, 5], told);
    }

    [Fact]
    public void a_drag_over_a_button_scrolls_the_list_around_it()
    {
        var (view, button) = makeList();
        var clicks = 0;
        button.click.add(() => clicks++);
        var changes = 0;
        view.changed.add(_ => changes++);
        _stage.world.frame();
        var at = _stage.screenPlace(button.transform);
        Assert.Equal(1, view.verticalPosition, 3);
        _stage.press(at);
        // Ten small steps upwards. The content is 800 high in a window of 400, so 400 can be
        // scrolled, and 100 of it takes the position from 1 at the top to about 0.75.
        for (var way = 10; way <= 100; way += 10)
            _stage.move(at + new Vector2(0, way));
        Assert.Equal(0.75f, view.verticalPosition, 1);
        _stage.release(at + new Vector2(0, 100));
        // The press began on the button but turned into a drag, so it must not count as a click.
        Assert.Equal(0, clicks);
        Assert.True(changes > 5);
        var place = view.verticalPosition;
        _stage.world.frame();
        Assert.True(view.verticalPosition < place, "it glides on");
        _stage.click(button.transform);
        Assert.Equal(1, clicks);
    }

    [Theory]
    [InlineData(ScrollLimits.Elastic)]
    [InlineData(ScrollLimits.Clamped)]
    public void a_list_comes_back_from_beyond_its_ends(ScrollLimits limits)
    {
        var (view, button) = makeList();
        view.limits = limits;
        var at = _stage.screenPlace(button.transform);
        _stage.press(at);
        // Pulls the content down although it already stands at its top. Elastic lets the position
        // rise above 1 while the finger holds it; Clamped does not.
        _stage.move(at - new Vector2(0, 60));
        _stage.move(at - new Vector2(0, 120));
        Assert.Equal(limits == ScrollLimits.Elastic, view.verticalPosition > 1.001f);
        _stage.release(at - new Vector2(0, 120));
        for (var i = 0; i < 90; i++)
            _stage.world.frame();
        Assert.Equal(1, view.verticalPosition, 3);
        // A position set by code within the range must stay as it is, not be pulled to an end.
        view.verticalPosition = 0.5f;
        Assert.Equal(0.5f, view.verticalPosition, 3);
    }

    private (ScrollView, Button) makeList()
    {
        var window = _stage.element("Window", 200, 400);
        window.sceneObject.add<RectMask>();
        var view = window.sceneObject.add<ScrollView>();
        var content = _stage.element("Content", 200, 800, window);
        // Pivot and anchors at the top edge make a zero anchoredPosition line up the content's top
        // with the window's, which is vertical position 1.
        content.pivot = content.anchorMin = content.anchorMax = new Vector2(0.5f, 1);
        content.anchoredPosition = Vector2.Zero;
        view.content = content;
        var button = make<Button>("Button", 0, content);
        // 250 above the middle of the 800 high content is 150 below its top, so the button is
        // visible in the window before any scrolling.
        button.transform.anchoredPosition = new Vector2(0, 250);
        return (view, button);
    }
}
