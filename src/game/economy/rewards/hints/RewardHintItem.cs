namespace Velmora.Game.Economy.Rewards.Hints;

/// <summary>One picture with its count in a reward hint.</summary>
public sealed class RewardHintItem : Component
{
    [Field] private Image _image = null!;
    [Field] private Label _text = null!;

    public void initialize(RewardHintItemData data)
    {
        _image.sprite = data.iconSprite;
        _text.text = data.text;
    }

    public void clear() => initialize(new RewardHintItemData("", null));

    public readonly record struct RewardHintItemData(string text, Sprite? iconSprite);
}
