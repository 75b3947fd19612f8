using System.Numerics;
using Velmora.Game.Core.Sound;
using Velmora.Game.Match3.Boosters;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View.Effects;

namespace Velmora.Game.Level.Boosters;

/// <summary>A booster that crosses the screen. It marks the touched cell, and its blows begin when what it sends arrives there.</summary>
public abstract class LineBooster(string launchEffect, float speed) : InGameBoosterInstance
{
    /// <summary>How far beyond the screen it starts and ends.</summary>
    protected const float START_MARGIN = 1;
    protected const float END_MARGIN = 20;

    private const float INITIAL_DELAY = 0.1f;

    public override void showBoosterOnField(Vector3 newPos, Cell cell, Cell? destinationCell)
    {
        base.showBoosterOnField(newPos, cell, destinationCell);
        var (start, finish) = findWay(newPos, Camera.main!.worldRect);
        launch(start, finish);
        run(strikeAfter(INITIAL_DELAY + Vector3.Distance(start, newPos) / speed - WaveBoosterCommand.LAUNCH_DELAY));
    }

    public override Task bringPictures() => Task.WhenAll(base.bringPictures(), EffectsPool.findOrCreate().bringPictures(launchEffect));

    public void soundStart() => SoundManager.play(SoundKeys.HAMMER_ACTION);

    /// <summary>The cells that it will hit.</summary>
    public abstract List<Cell> getTargets(Cell initCell);

    protected abstract (Vector3 start, Vector3 finish) findWay(Vector3 cell, Rect screen);

    private void launch(Vector3 start, Vector3 finish)
    {
        var pool = EffectsPool.findOrCreate();
        if (pool.getEffectInstanceByName(launchEffect) is not { } effect)
            return;
        effect.transform.position = start;
        effect.setActive(true);
        effect.transform.tweenPosition(finish, speed)
            .atSpeed().ease(Ease.Linear).delay(INITIAL_DELAY).onComplete(() => pool.returnEffectToPool(effect));
    }

    private IEnumerator<Wait> strikeAfter(float seconds)
    {
        yield return Wait.seconds(seconds);
        get<Animator>()!.setTrigger("Action");
    }
}
