using System.Numerics;
using Velmora.Game.Match3.Bonus.Glider;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View.Effects.Controllers;

/// <summary>Shows a glider on its way from its cell to its target.</summary>
/// <param name="effects">Of the field.</param>
/// <param name="gliderControllerCounter">The number of the flight among those of one
/// glider, from 1. The take-off shows with the first.</param>
public sealed class GliderEffectController(EffectCreationHelper effects, int gliderControllerCounter = 1)
    : BaseBonusEffectController(effects)
{
    public override void activate(Cell cellWithBonusToActivate, Cell targetCell, Action? onComplete)
    {
        var carried = cellWithBonusToActivate.entity?.doubleBonusType ?? DoubleBonusTypes.NONE;
        var flight = new GliderFlight(cellWithBonusToActivate, targetCell, gliderControllerCounter, carried, isOnScreen);
        launch(flight);
        Tween.sequence().on(effects).appendDelay(GliderFlight.LAUNCH_DELAY + flight.duration).onComplete(() =>
        {
            land(flight);
            onComplete?.Invoke();
        });
    }

    /// <summary>Takes a single target.</summary>
    public override void activate(Cell cellWithBonusToActivate, List<Cell> targetCells, Action? onComplete)
    {
        if (targetCells.Count > 1)
            Log.error("Not supported more than 1 target for 1 glider");
        else
            activate(cellWithBonusToActivate, targetCells[0], onComplete);
    }

    public void launch(GliderFlight flight)
    {
        if (flight.ordinal == 1)
            GliderDestroyEffect.create(effects, flight.from, flight.doubleBonusType).simpleApplyEffect();
        LevelView.viewOf(flight.target)?.showGliderTargetEffect();
        effects.pool.getEffectInstanceByName(EffectNames.GLIDER_TO_LAUNCH_NAME)?.get<GliderInFlight>()!.launch(flight);
    }

    public void land(GliderFlight flight)
    {
        LevelView.viewOf(flight.target)?.hideGliderTargetEffect();
        GliderBlastEffect.create(effects, flight.target).simpleApplyEffect();
    }

    /// <summary>Whether a place of the field can be seen.</summary>
    public bool isOnScreen(Vector2 place) =>
        Camera.main is { } camera
        && ScreenBoundsChecker.IsWorldPointInScreenBounds(new Vector3(effects.pool.parentObj.toWorld(place), 0), camera);
}
