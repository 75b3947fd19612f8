using System.Numerics;
using Velmora.Game.Core.Constants;

namespace Velmora.Game.Level.Win;

/// <summary>What a level pays in one currency, until it has flown to the wallet.</summary>
public sealed class CoinRecieverOnWinPopup : Component
{
    [Field] private Label? _label;
    [Field] private Transform? _coinIconTransform;
    [Field] private SceneObject? _paidMark;

    private Transform icon => _coinIconTransform ?? transform;

    /// <summary>An award that has flown off leaves a check mark in place of its number.</summary>
    public void setAwardLabel(int award)
    {
        if (_label != null)
            _label.text = award == 0 ? "" : award.ToString();
        _paidMark?.setActive(award == 0);
    }

    public Vector3 getPosition() => icon.position;

    public void hitCoinsReciever() => get<Animator>()?.setTrigger(GameVisualConstants.HIT_TRIGGER_KEY);

    public void hideCoinsReciever() => get<Animator>()?.setTrigger(GameVisualConstants.HIDE_TRIGGER_KEY);

    /// <summary>For animations that end with it. The counter closes with its popup.</summary>
    public void closeCoinReciever()
    {
    }

    public Transform getRectTransform() => icon;
}
