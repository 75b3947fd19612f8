using System.Numerics;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Level.Tutorial;

/// <summary>Says in a sentence what a lesson is about. It either waits for a tap or lets the player reach the field.</summary>
public sealed partial class TutorialPopup : UnclosablePopup, IAnimatedPopup
{
    [Field] private Label _description = null!;
    [Field] private Transform _messageTranform = null!;
    [Field] private Image _background = null!;
    [Field] private Transform? _cat;

    private Action _onClick = static () => { };

    public void setData(string text, Layout layout, bool raycast, bool transparent, Action onClick)
    {
        _background.sceneObject.setActive(raycast);
        _background.takesTouches = raycast;
        if (transparent)
            _background.color = _background.color with { a = 0 };
        _onClick = onClick;
        _description.text = text;
        switch (layout)
        {
            case Layout.TOP:
                placeMessage(1);
                break;
            case Layout.MIDDLE:
                placeMessage(0.5f);
                break;
            case Layout.BOTTOM:
                placeMessage(0);
                break;
        }
    }

    /// <summary>Turns the cat to what it speaks about.</summary>
    public void turnCat(bool isLeft)
    {
        if (_cat != null)
            _cat.localRotation = new Vector3(0, isLeft ? 180 : 0, 0);
    }

    /// <summary>Called by the background.</summary>
    public void OnClick() => _onClick();

    public override void playAppearanceSoundEffect()
    {
    }

    public override void playHiddingSoundEffect()
    {
    }

    private void placeMessage(float height)
    {
        var message = _messageTranform;
        message.pivot = new Vector2(message.pivot.X, height);
        message.anchorMin = new Vector2(message.anchorMin.X, height);
        message.anchorMax = new Vector2(message.anchorMax.X, height);
    }
}
