using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Bonus;

/// <summary>Lets a blow spread over its cells like a wave: the further away, the later.</summary>
public class WaveDamageDealer(LevelClock clock)
{
    /// <summary>Seconds for each cell of distance.</summary>
    public float waveExplosionCoef = 1 / 15f;

    /// <summary>Seconds before the wave sets out.</summary>
    public float launchDelay = 0.15f;

    /// <summary>Calls back for each cell as the wave reaches it, and once when it has reached the last.</summary>
    public virtual void applyDamage(Cell epicenter, IReadOnlyCollection<Cell> targets, Action<Cell> onDamageApplied, Action complete) =>
        clock.after(launchDelay, () =>
        {
            var left = targets.Count;
            if (left == 0)
                complete();
            foreach (var target in targets)
                clock.after(delayFor(epicenter, target), () =>
                {
                    onDamageApplied(target);
                    if (--left == 0)
                        complete();
                });
        });

    /// <summary>Strikes cells beside a blast that long after the wave has set out.</summary>
    public void damageNeighboursAfterDelay(Cell epicenter, List<Cell> targets, EntityExplosionTypes explType, float blockTime)
    {
        foreach (var target in targets)
            clock.after(launchDelay + blockTime + delayFor(epicenter, target), () => target.tryToDamage(GemColors.NONE, explType, true));
    }

    private float delayFor(Cell epicenter, Cell target)
    {
        var way = target.positionInModel - epicenter.positionInModel;
        return waveExplosionCoef * MathF.Sqrt(way.x * way.x + way.y * way.y);
    }
}
