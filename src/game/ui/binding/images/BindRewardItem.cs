using System.Numerics;

namespace Velmora.Game.Ui.Binding.Images;

/// <summary>Adds the picture of a reward to the object, and writes how many there are.</summary>
public sealed class BindRewardItem : BindValue<RewardItemData>
{
    [Field] private List<SceneObject> icons = [];
    [Field] private Label? _text;

    /// <inheritdoc/>
    protected override void show(RewardItemData value)
    {
        if (value.giftIconInd < 0 || value.giftIconInd >= icons.Count)
        {
            Log.error($"BindRewardItem binding error : giftIconInd {value.giftIconInd}");
            return;
        }
        icons[value.giftIconInd].copyInto(transform, rootContextPath).transform.localScale = Vector3.One;
        if (_text == null)
            return;
        _text.sceneObject.setActive(value.count > 0);
        if (value.count > 0)
            _text.text = "x" + value.count;
    }
}
