using Velmora.Game.App.Session;

namespace Velmora.Game.Core.Haptics.Effects;

/// <summary>A burst of pulses. It outlives whoever started it, and a second one runs beside it.</summary>
public abstract class RapidFireBaseHapticEffect : HapticEffect
{
    [Field] private int _repeatTimesTotal = 3;

    /// <summary>From one pulse to the next, in game time.</summary>
    [Field] private int _delayMiliseconds = 25;

    public override void play() => GameSession.Instance?.run(fire());

    /// <summary>One pulse of the burst, counted from 0.</summary>
    protected abstract void playEffect(int index);

    private IEnumerator<Wait> fire()
    {
        for (var index = 0; index < _repeatTimesTotal; index++)
        {
            playEffect(index);
            yield return Wait.seconds(_delayMiliseconds / 1000f);
        }
    }
}
