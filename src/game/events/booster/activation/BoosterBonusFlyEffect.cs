/*
 * Plays the flight of one bonus as a chain of timed steps under the level's view: an appear
 * effect, a springing picture, then a straight flight with a trail. The spawner awaits show before
 * it frees the cell and places the real bonus, so the picture made here is purely visual. Over a
 * distance of 10 the whole takes about 1.49 seconds: 0.5 of waiting, 0.5 of springing, 0.09 of
 * pause and 0.4 of flight.
 */
using System.Numerics;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View;
using Velmora.Game.Match3.View.Pieces;
using static Velmora.Game.Core.Constants.ApplicationConstants;

namespace Velmora.Game.Events.Booster.Activation;

/// <summary>A bonus springs out of the meter and flies to its cell.</summary>
public sealed class BoosterBonusFlyEffect
{
    private const float DelayToPlayAppearEffect = 0.5f;
    private const float InitialEntityScale = 0.8f;
    /// <summary>
    /// The three factors multiply InitialEntityScale: the picture starts at 0.536, swells to 0.912,
    /// shrinks to 0.72 and settles at 0.8.
    /// </summary>
    private const float ScaleFactorStart = 0.67f;
    private const float ScaleFactorPeak = 1.14f;
    private const float ScaleFactorSettle = 0.9f;
    private const float ScaleDuration = 0.5f;
    private const float DelayBeforeFlight = 0.09f;
    private const float BonusSpeed = 25;
    private const float TrailDestroyTime = 0.5f;
    private const int OrderAboveColoredWallTarget = 6;
    private const float ROCKET_ANGLE = 45;

    private readonly SceneObject _trail = Resources.load<SceneObject>(TEMPLATE_EFFECTS_PATH + "booster_bonus_trail")!;
    private readonly SceneObject _appear = Resources.load<SceneObject>(TEMPLATE_EFFECTS_PATH + "booster_bonus_appear")!;

    /// <summary>Ends when the bonus has arrived and is gone. All of it hangs under the field, and is not seen without that.</summary>
    public async Task show(BonusTypes bonusType, Vector3 start, Vector3 destination)
    {
        // Ends at once without a field, so the awaiting spawner goes on.
        if (World.current.find<LevelView>() is not { } field)
            return;
        (start.Z, destination.Z) = (0, 0);
        var appear = _appear.copy(field.transform);
        appear.transform.position = start;
        await Delay.seconds(DelayToPlayAppearEffect);
        // The level may have been left during the delay, and the field with it.
        if (!exists(field))
            return;
        var bonus = createBonus(bonusType, field.transform, start);
        var flight = springUp(bonus).append(fly(bonus, start, destination));
        // The second condition ends the wait if the picture is destroyed before its tween has
        // finished.
        await Delay.until(() => !flight.isPlaying || !exists(bonus));
        appear.destroy();
        bonus.sceneObject.destroy();
    }

    private static Transform createBonus(BonusTypes bonusType, Transform field, Vector3 start)
    {
        var bonus = new SceneObject("FlyingBonus", field);
        var picture = bonus.add<SpriteRenderer>();
        picture.sprite = EntityPictures.find(EntityTypes.BONUS, (int)bonusType, 0);
        (picture.sortingLayer, picture.sortingOrder) = (SortingLayer.UI, OrderAboveColoredWallTarget);
        bonus.transform.position = start;
        bonus.transform.angle = bonusType is BonusTypes.ROCKET_V or BonusTypes.ROCKET_H ? ROCKET_ANGLE : 0;
        bonus.transform.localScale = new Vector3(InitialEntityScale * ScaleFactorStart);
        return bonus.transform;
    }

    /// <summary>
    /// Each of the three steps takes a third of ScaleDuration, about 0.17 seconds.
    /// </summary>
    private static Tween springUp(Transform bonus) => Tween.sequence().on(bonus)
        .append(bonus.tweenScale(InitialEntityScale * ScaleFactorPeak, ScaleDuration / 3))
        .append(bonus.tweenScale(InitialEntityScale * ScaleFactorSettle, ScaleDuration / 3))
        .append(bonus.tweenScale(InitialEntityScale, ScaleDuration / 3))
        .appendDelay(DelayBeforeFlight);

    private Tween fly(Transform bonus, Vector3 start, Vector3 destination)
    {
        // Constant speed makes the time follow the distance; the growth from 0.8 to full size is
        // given the same time, so both end together.
        var seconds = Vector3.Distance(start, destination) / BonusSpeed;
        // Filled by the sequence's first callback, so no trail exists while the bonus still
        // springs.
        SceneObject? trail = null;
        return Tween.sequence()
            .append(() => trail = _trail.copy(bonus))
            .append(bonus.tweenPosition(destination, seconds).ease(Ease.Linear))
            .join(bonus.tweenScale(1, seconds).ease(Ease.Linear))
            .append(() =>
            {
                // Moved off the bonus, which show destroys on arrival; otherwise the trail would
                // vanish with it instead of lingering for half a second.
                trail!.transform.setParent(bonus.parent);
                trail.destroyAfter(TrailDestroyTime);
            });
    }
}
