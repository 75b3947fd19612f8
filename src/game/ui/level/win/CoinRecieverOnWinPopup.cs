using System.Numerics;

namespace Velmora.Game.Ui.Level.Win;

/// <summary>What a level pays in one currency, until it has flown to the wallet.</summary>
public sealed class CoinRecieverOnWinPopup : Component
{
    [Field] private Label? _label;
    [Field] private Transform? _coinIconTransform;

    private Transform icon => _coinIconTransform ?? transform;

    /// <summary>Nothing is left of an award of 0.</summary>
    public void setAwardLabel(int award)
    {
        if (_label != null)
            _label.text = award == 0 ? "" : award.ToString();
    }

    public Vector3 getPosition() => icon.position;

    public void hitCoinsReciever() => get<Animator>()?.setTrigger("Hit");

    public void hideCoinsReciever() => get<Animator>()?.setTrigger("Hide");

    public Transform getRectTransform() => icon;
}
