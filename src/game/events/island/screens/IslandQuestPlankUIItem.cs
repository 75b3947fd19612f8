using System.Numerics;
using Velmora.Game.Events.Flows;

namespace Velmora.Game.Events.Island.Screens;

/// <summary>A raft: it rocks on the water, dips under those who jump, and breaks when it is left behind.</summary>
public sealed class IslandQuestPlankUIItem : Component
{
    private const float WAVE_Y_AMPLITUDE_MIN = 6, WAVE_Y_AMPLITUDE_MAX = 8;
    private const float WAVE_X_AMPLITUDE_MIN = -3, WAVE_X_AMPLITUDE_MAX = 3;
    private const float ROTATE_ANGLE_MIN = -2, ROTATE_ANGLE_MAX = 2;
    private const float LANDING_Y_DAMPING_MIN = 3, LANDING_Y_DAMPING_MAX = 5;
    private const float JUMP_Y_DAMPING_MIN = 5, JUMP_Y_DAMPING_MAX = 8;
    private const float JUMP_X_DAMPING_MIN = 5, JUMP_X_DAMPING_MAX = 8;
    private const float plankDestructionAnimationLenght = 4;

    [Field] private Image? _numberImage;
    [Field] private Image? _plankImage;
    [Field] private Sprite? _normalSprite;
    [Field] private SceneObject? _brokenPlank;
    [Field] private SceneObject? _brokeEffect;

    /// <summary>
    /// Holds the places of the players. It lies above all rafts, so that nobody jumps behind one, and rocks with this one.
    /// </summary>
    [Field] private Transform? _deck;

    /// <summary>To where the players leave; the raft is pushed the other way.</summary>
    public enum JumpDirection
    {
        Right = -1,
        Left = 1,
    }

    [Field] public bool isIsland { get; set; }

    /// <summary>How many players it shows: at least x, and fewer than y.</summary>
    [Field] public Vector2 randomCountForPlank { get; set; }

    [Field] public JumpDirection jumpDirection { get; set; } = JumpDirection.Right;

    [Field] public List<Transform> avatarsContainers { get; set; } = [];

    [Field] public List<IslandQuestSinkingPlace> drownedContainers { get; set; } = [];

    public float delayToUpdateView { get; set; } = 0.2f;

    public bool isBroken { get; set; }

    private static Chance chance => World.current.looks;

    public void updateView()
    {
        _numberImage?.sceneObject.setActive(!isBroken);
        _plankImage?.sceneObject.setActive(!isBroken);
        if (isBroken)
            return;
        if (_plankImage != null && _normalSprite != null)
            _plankImage.sprite = _normalSprite;
        destroyView();
    }

    public void playWaveAnimation(float waveTime, float delay)
    {
        if (isIsland || stopPlank() is not { } plank)
            return;
        // It swings about its place at rest, so that dips don't add up.
        var reach = new Vector2(chance.range(WAVE_X_AMPLITUDE_MIN, WAVE_X_AMPLITUDE_MAX),
            chance.range(WAVE_Y_AMPLITUDE_MIN, WAVE_Y_AMPLITUDE_MAX));
        plank.tweenAnchoredPosition(reach, waveTime).ease(Ease.InOutSine).delay(delay).loops(-1, yoYo: true);
        plank.tweenAngle(chance.range(ROTATE_ANGLE_MIN, ROTATE_ANGLE_MAX), waveTime)
            .ease(Ease.InOutSine).delay(delay).loops(-1, yoYo: true);
    }

    public void playJumpAnimation(float animationTime) => dip(
        new Vector2(chance.range(JUMP_X_DAMPING_MIN, JUMP_X_DAMPING_MAX) * (int)jumpDirection,
            -chance.range(JUMP_Y_DAMPING_MIN, JUMP_Y_DAMPING_MAX)), animationTime, 0);

    public void playLandingAnimation(float animationTime, float delay) =>
        dip(new Vector2(0, -chance.range(LANDING_Y_DAMPING_MIN, LANDING_Y_DAMPING_MAX)), animationTime, delay);

    /// <summary>Ends when the wreck is gone, or the popup.</summary>
    public Task playBrokeAnimation()
    {
        var breaking = run(fallApart());
        return FlowWaits.until(() => !breaking.isRunning);
    }

    public void destroyView()
    {
        _brokeEffect?.setActive(false);
        _brokenPlank?.setActive(false);
    }

    protected override void onAfterFrame()
    {
        if (_deck != null && _plankImage != null)
            _deck.anchoredPosition = _plankImage.transform.anchoredPosition;
    }

    protected override void onDisabled()
    {
        if (stopPlank() is { } plank)
            (plank.anchoredPosition, plank.angle) = (Vector2.Zero, 0);
    }

    private IEnumerator<Wait> fallApart()
    {
        _brokeEffect?.setActive(true);
        _brokenPlank?.setActive(true);
        _plankImage?.sceneObject.setActive(false);
        yield return Wait.seconds(delayToUpdateView);
        updateView();
        yield return Wait.seconds(plankDestructionAnimationLenght - delayToUpdateView);
        _brokenPlank?.setActive(false);
    }

    private void dip(Vector2 way, float time, float delay)
    {
        if (stopPlank() is { } plank)
            plank.tweenAnchoredPosition(plank.anchoredPosition + way, time).ease(Ease.OutElastic).delay(delay);
    }

    private Transform? stopPlank()
    {
        if (_plankImage != null)
            Tween.killAll(_plankImage.transform);
        return _plankImage?.transform;
    }
}
