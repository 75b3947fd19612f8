using Velmora.Game.Core.Time;
using static Velmora.Game.Economy.Rewards.Lists.RewardContext;

namespace Velmora.Game.Economy.Rewards.Lists;

/// <summary>A tile for one entry of a reward, filled by code.</summary>
public sealed class RewardUIItem : Component
{
    [Field] private Image _icon = null!;
    [Field] private Label _unlimitedText = null!;
    [Field] private Label _livesText = null!;
    [Field] private Label _countText = null!;

    public RewardIcon type { get; private set; }

    public Transform rectTransform => transform;

    public void Initialize(RewardIcon type, bool isUnlimited, int count, int countMultiplier)
    {
        this.type = type;
        _icon.sprite = RewardIcons.of(type);
        var amount = count * countMultiplier;
        var shown = isUnlimited ? _unlimitedText : type == RewardIcon.RestoreLives ? _livesText : _countText;
        // A refill has no duration: its plate keeps the word that the template gives it.
        if (shown != _livesText)
            shown.text = isUnlimited ? TimeUtils.formatHHhMMm(amount * 60) : "x" + amount;
        foreach (var text in new[] { _unlimitedText, _livesText, _countText })
            text.transform.parent!.sceneObject.setActive(text == shown);
    }
}
