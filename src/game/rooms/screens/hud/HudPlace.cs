using Velmora.Game.Core.Constants;
using Velmora.Game.Core.Ui;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Rooms.Screens.Hud;

/// <summary>
/// A place at the edge of the room. What stands in its body comes, goes and turns grey as its button of "sceneUI" says; in a
/// row or column it takes no room while nothing in it is switched on. The story's arrow at it leaves and returns with it.
/// </summary>
public sealed class HudPlace : BindView
{
    [Field] private string _button = "";
    [Field] private CanvasGroup _body = null!;
    [Field] private bool _isShown = true;
    [Field] private bool _breathes;

    private Animator _animator = null!;
    private LayoutElement? _layout;
    private SceneObject? _arrow;
    private bool _isEntranceDue;

    public override void init()
    {
        letGo();
        (_animator, _layout) = (get<Animator>()!, get<LayoutElement>());
        _arrow = sceneObject.child("Arrow");
        var button = $".{SceneUIContext.NAME}.{_button}.";
        answer(button + "show", () => _isShown = true);
        answer(button + "hide", () => _isShown = false);
        answer(button + "introduce", () => _isShown = _isEntranceDue = true);
        follow<bool>(button + "visible", _body.sceneObject.setActive);
        follow<bool>(button + "interactable", isUsable => _body.blocksTouches = isUsable);
        follow<float>(button + "saturation", setSaturation);
    }

    protected override void onFrame()
    {
        _animator.setFlag("isShown", _isShown);
        _arrow?.setActive(_isShown);
        _animator.setFlag("breathes", _breathes && _body.blocksTouches);
        if (_isEntranceDue)
            _animator.setTrigger(GameVisualConstants.SHOW_TUTOR_TRIGGER_KEY);
        _isEntranceDue = false;
        if (_layout != null && _layout.ignoreLayout != isEmpty())
            _layout.ignoreLayout = !_layout.ignoreLayout;
    }

    private bool isEmpty()
    {
        for (var i = 0; i < _body.transform.childCount; i++)
            if (_body.transform.child(i).sceneObject.isActive)
                return false;
        return true;
    }

    private void setSaturation(float saturation)
    {
        if (saturation < 1)
            _body.sceneObject.getOrAdd<UIDesaturator>().desaturate(saturation);
        else
            _body.get<UIDesaturator>()?.saturate();
    }
}
