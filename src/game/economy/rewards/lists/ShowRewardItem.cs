namespace Velmora.Game.Economy.Rewards.Lists;

/// <summary>A small tile with a picture and a count, which can also stand empty.</summary>
public sealed class ShowRewardItem : Component
{
    [Field] private Image _image = null!;
    [Field] private SceneObject _background = null!;
    [Field] private Label _counter = null!;
    [Field] private SceneObject _sign = null!;

    /// <param name="image">The picture.</param>
    /// <param name="counter">Below 1 the picture stands alone.</param>
    public void show(Sprite? image, int counter)
    {
        setShown(true);
        _counter.text = counter < 1 ? "" : counter.ToString();
        _sign.setActive(counter >= 1);
        _image.sprite = image;
    }

    public void hide() => setShown(false);

    private void setShown(bool isShown)
    {
        foreach (var part in new[] { _image.sceneObject, _background, _counter.sceneObject, _sign })
            part.setActive(isShown);
    }
}
