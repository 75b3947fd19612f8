using System.Numerics;
using Velmora.Game.App.Session;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Ui.Binding.Tweens;

/// <summary>A message that floats up and fades. Any popup that opens takes it away.</summary>
public sealed class TextFlyWithImage : Component
{
    private const float fadeShare = 0.3f;

    [Field] private Label? _title;
    [Field] private Label? _message;
    [Field] private Image? _image;
    [Field] private Image? _plate;
    [Field] private float effectDuration = 2;
    [Field] private float startPosition;
    [Field] private float flyDistance = 200;
    [Field] private float delay;
    [Field] private float minScale = 0.5f;

    private IPopupManager? _popupManager;

    public void init(string title, string message, Sprite? sprite)
    {
        if (_title != null)
            _title.text = title;
        if (_message != null)
            _message.text = message;
        if (_image != null)
            _image.sprite = sprite;
        _popupManager = GameSession.Instance?.getPopupManager();
        if (_popupManager != null)
            _popupManager.onStartShowingPopup += onPopupShown;
    }

    /// <summary>Lets it float up, and then destroys it.</summary>
    public void show()
    {
        sceneObject.setActive(false);
        transform.localPosition = transform.localPosition with { Y = startPosition };
        transform.tweenLocalPosition(transform.localPosition with { Y = flyDistance }, effectDuration).delay(delay)
            .onStart(appear).onComplete(sceneObject.destroy);
    }

    protected override void onDisabled() => GameSession.getModel()?.getRootContext()["insufficientFunds"] = false;

    protected override void onDestroyed() => leavePopups();

    private void appear()
    {
        sceneObject.setActive(true);
        var fade = effectDuration * fadeShare;
        var parts = new Drawable?[] { _title, _message, _image, _plate }.OfType<Drawable>().ToList();
        foreach (var part in parts)
        {
            part.color = part.color with { a = 0 };
            part.tweenAlpha(1, fade).onComplete(() => part.tweenAlpha(0, fade).delay(effectDuration - 2 * fade));
        }
        if (_title?.transform.parent is not { } panel)
            return;
        panel.localScale = new Vector3(minScale, minScale, 1);
        panel.tweenScale(1, fade);
    }

    private void onPopupShown(BasePopup popup)
    {
        leavePopups();
        sceneObject.destroy();
    }

    private void leavePopups()
    {
        if (_popupManager != null)
            _popupManager.onStartShowingPopup -= onPopupShown;
        _popupManager = null;
    }
}
