/*
 * Moves one participant's picture with tweens on its own transform. The controller fills it with
 * initialize(), stands it on a raft with setOnPlank(), and then plays jumpTo() for a racer who
 * goes on or goDownFrom() for one who has dropped out. destroyItem() ends whatever is playing, and
 * the controller calls it before it destroys the scene object.
 */
using System.Numerics;
using Velmora.Game.Account.Social;

namespace Velmora.Game.Events.Island.Screens;

/// <summary>One participant: stands on a raft, jumps to the next, or sinks.</summary>
public sealed class IslandQuestAvatarUIItem : Component
{
    private const int JUMP_SPREAD = 15;
    private const float JUMP_HEIGHT = 135;
    private const float DIVE_TIME = 0.5f;
    private const float DIVE_HEIGHT = 100;
    private const float DIVE_ANGLE = 20, DIVE_ANGLE_SPREAD = 10;
    private const float SINK_DELAY = 0.05f;
    private const float SINK_TIME = 2;
    private const float SINK_DEPTH = -100;
    private const float SHAKE = -2, SHAKE_TIME = 0.2f;
    /// <summary>
    /// Ten shakes of SHAKE_TIME, 0.2 seconds each, add up to the 2 seconds of SINK_TIME, so these
    /// three belong together.
    /// </summary>
    private const int SHAKES = 10;
    private const float BUBBLES_DEPTH = -40;
    private const float LAST_BUBBLES_TIME = 1.7f;

    [Field] private Image _avatar = null!;
    [Field] private SceneObject _you = null!;

    private SceneObject? _bubbles;

    /// <summary>Null once the item is taken away.</summary>
    public GetIslandQuestEventCommand.LeaderboardItem? row { get; private set; }

    private static Chance chance => World.current.looks;

    public void initialize(GetIslandQuestEventCommand.LeaderboardItem shownRow, IAvatarProvider avatarProvider, bool isPlayer)
    {
        row = shownRow;
        _you.setActive(isPlayer);
        avatarProvider.getAvatar(picture =>
        {
            // The picture may arrive after the item has been destroyed, and must not be set then.
            if (exists(_avatar))
                _avatar.sprite = picture;
        });
    }

    /// <param name="offset">How far all but the first may stand from the middle of their place.</param>
    public void setOnPlank(IslandQuestPlankUIItem plank, int index, int offset)
    {
        transform.setParent(plank.avatarsContainers[index], keepWorldPlace: false);
        // The first slot, which choose() gives to the player, stays exactly in the middle.
        transform.anchoredPosition = index == 0 ? Vector2.Zero : new Vector2(chance.range(-offset, offset), chance.range(-offset, offset));
    }

    /// <param name="time">Makes this jump so much longer than the first one's.</param>
    public void jumpTo(IslandQuestPlankUIItem plank, int index, float duration, float time)
    {
        // All jumps start together and only their length differs: with 0.8 and a stagger of 0.2,
        // this one rises for 0.5 seconds and falls for 0.5.
        var length = duration + time;
        // The parent changes before the tweens are built, because their targets are places within
        // the new container.
        transform.setParent(plank.avatarsContainers[index]);
        var (lift, x, y) = (chance.range(-JUMP_SPREAD, JUMP_SPREAD), chance.range(-JUMP_SPREAD, JUMP_SPREAD),
            chance.range(-JUMP_SPREAD, JUMP_SPREAD));
        // The top of the arc lies JUMP_HEIGHT above the middle between start and end. From -200 to
        // 5 with no lift, that is 135 - 97.5 = 37.5.
        sequence().insert(0, tweenX(x, length))
            .insert(0, tweenY(lift + JUMP_HEIGHT + (transform.anchoredPosition.Y + y) / 2, length / 2).ease(Ease.OutCubic))
            .insert(length / 2, tweenY(y, length / 2).ease(Ease.OutBounce));
    }

    /// <summary>Hops off the raft and goes under.</summary>
    public void goDownFrom(IslandQuestPlankUIItem plank, float time, int index, int rotationDirection, SceneObject bubblesParticles)
    {
        var (place, length) = (plank.drownedContainers[index], time + DIVE_TIME);
        place.setWater(false);
        transform.setParent(place.content);
        _bubbles = bubblesParticles;
        _bubbles.transform.setParent(place.content, keepWorldPlace: false);
        _bubbles.transform.anchoredPosition = new Vector2(0, BUBBLES_DEPTH);
        // With a time of 0 the hop takes 0.5 seconds and the water shows at 0.5. Sinking runs from
        // 0.55 to 2.55, and at 0.5 + 2 + 1.7 = 4.2 the water, the bubbles and the item are
        // switched off.
        sequence().insert(0, tweenX(0, length))
            .insert(0, tweenY(DIVE_HEIGHT + transform.anchoredPosition.Y / 2, length / 2).ease(Ease.OutCubic))
            .insert(length / 2, tweenY(0, length / 2).ease(Ease.OutCubic))
            .insert(0, transform.tweenAngle((chance.range(-DIVE_ANGLE_SPREAD, DIVE_ANGLE_SPREAD) + DIVE_ANGLE) * rotationDirection, length))
            .insert(length, () => showWater(place, true))
            .insert(length + SINK_DELAY, tweenY(SINK_DEPTH, SINK_TIME).ease(Ease.Linear))
            .insert(length + SINK_DELAY, tweenX(SHAKE, SHAKE_TIME).loops(SHAKES, yoYo: true))
            .insert(length + SINK_TIME + LAST_BUBBLES_TIME, () =>
            {
                showWater(place, false);
                sceneObject.setActive(false);
            });
    }

    /// <summary>
    /// Killing the tweens also drops the callbacks still waiting in the sequence. The bubbles were
    /// handed in by the controller, so they are switched off and let go, not destroyed.
    /// </summary>
    public void destroyItem()
    {
        Tween.killAll(transform);
        _bubbles?.setActive(false);
        (_bubbles, row) = (null, null);
    }

    private void showWater(IslandQuestSinkingPlace place, bool isShown)
    {
        place.setWater(isShown);
        _bubbles?.setActive(isShown);
    }

    /// <summary>
    /// Tied to the transform, so that Tween.killAll(transform) in destroyItem() reaches the whole
    /// sequence.
    /// </summary>
    private Tween sequence() => Tween.sequence().on(transform).ease(Ease.Linear);

    private Tween tweenX(float to, float time) =>
        Tween.to(transform, static t => t.anchoredPosition.X,
            static (t, x) => t.anchoredPosition = t.anchoredPosition with { X = x }, to, time);

    private Tween tweenY(float to, float time) =>
        Tween.to(transform, static t => t.anchoredPosition.Y,
            static (t, y) => t.anchoredPosition = t.anchoredPosition with { Y = y }, to, time);
}
