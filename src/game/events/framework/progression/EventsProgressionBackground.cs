namespace Velmora.Game.Events.Framework.Progression;

/// <summary>Dims the room behind the panel that follows a won level.</summary>
public sealed class EventsProgressionBackground : Component
{
    [Field] private float _fadeDuration = 0.3f;
    [Field] private Ease _fadeEase = Ease.OutQuad;

    private Image _image = null!;
    private Color _initialColor;

    public void show() => showAsync().forget();

    public void hide() => hideAsync().forget();

    public Task showAsync()
    {
        sceneObject.setActive(true);
        _image.color = default(Color);
        return fade(_initialColor).finished;
    }

    public Task hideAsync() =>
        sceneObject.isActive ? fade(default(Color)).onComplete(() => sceneObject.setActive(false)).finished : Task.CompletedTask;

    protected override void onCreated()
    {
        _image = get<Image>()!;
        _initialColor = _image.color;
    }

    private Tween fade(Color to)
    {
        Tween.killAll(_image);
        return _image.tweenColor(to, _fadeDuration).ease(_fadeEase);
    }
}
