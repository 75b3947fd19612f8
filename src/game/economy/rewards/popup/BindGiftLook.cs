using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Economy.Rewards.Popup;

/// <summary>Gives a gift the pictures of its look, and keeps it out of sight while it has none.</summary>
public sealed class BindGiftLook : BindValue<int>
{
    private const string FOLDER = "Textures/UI/UILibrary/Gifts/gift_";

    /// <summary>The names of the pictures, by <see cref="UniversalRewardRewardType"/>.</summary>
    [Field] private List<string> _looks = [];
    [Field] private SceneObject _gift = null!;
    [Field] private Image _closed = null!;
    [Field] private Image _open = null!;

    protected override void show(int value)
    {
        _gift.setActive(value >= 0);
        if (value < 0)
            return;
        var look = _looks[value < _looks.Count ? value : 0];
        _closed.sprite = Sprites.load(FOLDER + look);
        _open.sprite = Sprites.load(FOLDER + look + "_open");
    }
}
