using Velmora.Game.Economy;

namespace Velmora.Game.Rooms.Scene.Items;

/// <summary>The tag with the price of the next box. It swings when the player can pay.</summary>
public sealed class RoomBoxPriceIcon : Component
{
    private const string SWINGS = "needToPlayBoxIconAnimation";

    [Field] private Label _price = null!;
    [Field] private SceneObject _coins = null!;
    [Field] private SceneObject? _tickets;
    [Field] private SceneObject _specialItem = null!;
    [Field] private SceneObject? _free;
    [Field] private Animator? _animator;

    private bool _isSwinging;

    public void setActive(bool flag) => sceneObject.setActive(flag);

    public void setPrice(int price, CurrencyTypes currency)
    {
        show(currency == CurrencyTypes.COINS ? _coins : price == 0 ? _free : null);
        if (currency == CurrencyTypes.COINS)
            _price.text = price.ToString();
    }

    public void setSpecialState() => show(_specialItem);

    public void playAnimation() => _animator?.setFlag(SWINGS, _isSwinging = true);

    public void stopAnimation() => _animator?.setFlag(SWINGS, _isSwinging = false);

    /// <summary>An animator forgets its flags while it is off.</summary>
    protected override void onEnabled() => _animator?.setFlag(SWINGS, _isSwinging);

    private void show(SceneObject? picture)
    {
        foreach (var each in (SceneObject?[])[_coins, _tickets, _specialItem, _free])
            each?.setActive(each == picture);
        _price.sceneObject.setActive(picture == _coins);
    }
}
