using Velmora.Game.Core.Constants;

namespace Velmora.Game.Rooms.Scene.Ui;

/// <summary>The button that shows what the next boxes hold.</summary>
public sealed class NextDecorItemButton : BottomBtn
{
    [Field] private Animator? _animator;

    public bool isBtnSeen { get; private set; } = true;

    public override void hide()
    {
        base.hide();
        hideParent();
    }

    public override void show()
    {
        base.show();
        showParent();
    }

    public override void introduce()
    {
        base.introduce();
        introduceParent();
    }

    public void hideScale()
    {
        if (!sceneObject.activeSelf)
            return;
        play("HideScale", GameVisualConstants.SHOW_TRIGGER_KEY);
        hideParent();
    }

    public void hideArrow() => RoomServices.roomUI?.nextItemsButtonArrow = false;

    public void showBtn()
    {
        _animator?.setTrigger("ShowButtonToShowBoxSeparately");
        isBtnSeen = true;
    }

    public void hideBtn()
    {
        _animator?.setTrigger("HideButtonToShowBoxSeparately");
        isBtnSeen = false;
    }
}
