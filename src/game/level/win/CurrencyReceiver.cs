using System.Numerics;
using Velmora.Game.Core.Constants;

namespace Velmora.Game.Level.Win;

/// <summary>Counts the crystals that the bonuses of the win sequence bring. It takes the place of the goals on the left panel.</summary>
public sealed class CurrencyReceiver : Component
{
    [Field] private Label _label = null!;
    [Field] private Transform _coinIconTransform = null!;

    private int _currentCurrencyValue;

    public void showCurrencyReceiver(int initialValue)
    {
        sceneObject.setActive(true);
        show(initialValue);
    }

    public void addValue(int amount)
    {
        get<Animator>()?.setTrigger(GameVisualConstants.HIT_TRIGGER_KEY);
        show(_currentCurrencyValue + amount);
    }

    public void hide() => get<Animator>()?.setTrigger(GameVisualConstants.HIDE_TRIGGER_KEY);

    /// <summary>Called at the end of the hide animation.</summary>
    public void onHidden() => sceneObject.setActive(false);

    public void hideImmetiately() => sceneObject.setActive(false);

    /// <summary>Where crystals fly to.</summary>
    public Vector3 getPosition() => _coinIconTransform.position;

    private void show(int value)
    {
        _currentCurrencyValue = value;
        _label.text = value.ToString();
    }
}
