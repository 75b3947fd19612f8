using System.Numerics;

namespace Velmora.Game.Ui.Binding.Scrolling;

/// <summary>The row of a message, whose button for deleting is as tall as the message.</summary>
public sealed class MessageScrollRectItem : DynamicScrollViewItem
{
    [Field] private Transform? buttonDeleteRectTransform;

    public override void updateSize()
    {
        base.updateSize();
        calculateDeleteBtnSize();
    }

    public void calculateDeleteBtnSize()
    {
        if (buttonDeleteRectTransform != null && content != null)
            buttonDeleteRectTransform.sizeDelta = new Vector2(buttonDeleteRectTransform.rect.width, content.rect.height);
    }
}
