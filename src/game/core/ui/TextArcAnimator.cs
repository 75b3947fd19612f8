using System.Numerics;

namespace Velmora.Game.Core.Ui;

/// <summary>Lets the letters of a label appear one by one along an arc.</summary>
public sealed class TextArcAnimator : Component
{
    /// <summary>The label; without one, that of the same object.</summary>
    [Field] private Label? textMesh;
    [Field] private float radius = 1500;

    /// <summary>Whether the middle is raised and the ends stay, or the other way round.</summary>
    [Field] private bool invertArc = true;

    /// <summary>Whether letters keep their own distances; otherwise all are equally far apart.</summary>
    [Field] private bool useProportionalSpacing = true;

    [Field] private float initialDelay;
    [Field] private float delayBetweenCharacters = 0.05f;

    /// <summary>Whether letters grow and fade in.</summary>
    [Field] private bool zoomInOut = true;
    [Field] private float zoomInOutDuration = 1;
    [Field] private Curve zoomCurve = Curve.easeInOut();
    [Field] private Curve alphaCurve = Curve.easeInOut();

    /// <summary>Shown where a letter appears.</summary>
    [Field] private SceneObject? additionalEffect;
    [Field] private float additionalEffectDuration = 0.5f;

    [Field] private bool playOnEnable = true;

    private Label? _label;

    /// <summary>The letters as they were laid out.</summary>
    private TextCharacter[] _letters = [];
    private float _left;
    private float _right;

    /// <summary>Seconds since the first letter began to appear; null until the animation has been played.</summary>
    private float? _time;

    public bool isAnimating { get; private set; }

    public void PlayAnimation()
    {
        _label = textMesh ?? get<Label>();
        if (!isAnimating && _label != null)
            run(animate(_label));
    }

    /// <summary>The letters stay as they are.</summary>
    public void StopAnimation()
    {
        stopAllRoutines();
        isAnimating = false;
    }

    protected override void onEnabled()
    {
        if (playOnEnable)
            PlayAnimation();
    }

    protected override void onDisabled() => StopAnimation();

    /// <summary>A new text or size lays the letters out straight again, at any time.</summary>
    protected override void onAfterFrame()
    {
        if (_time is not { } time || _label is not { hasChanged: true } label)
            return;
        takeLetters(label);
        draw(label, time);
    }

    private IEnumerator<Wait> animate(Label label)
    {
        isAnimating = true;
        takeLetters(label);
        var effects = 0;
        for (var time = -initialDelay; ; time += World.current.clock.deltaTime)
        {
            if (label.hasChanged)
                takeLetters(label);
            var shown = draw(label, time);
            effects = addEffects(label, effects, time);
            _time = time;
            if (time >= (shown == 0 ? 0 : shown * delayBetweenCharacters + zoomInOutDuration))
                break;
            yield return Wait.frame;
        }
        _time = float.PositiveInfinity;
        isAnimating = false;
    }

    private void takeLetters(Label label)
    {
        label.resetCharacters();
        _letters = label.characters.ToArray();
        label.hasChanged = false;
        (_left, _right) = (float.PositiveInfinity, float.NegativeInfinity);
        foreach (var letter in _letters)
            if (letter.isVisible)
                (_left, _right) = (Math.Min(_left, letter.quad.a.X), Math.Max(_right, letter.quad.d.X));
    }

    /// <returns>How many letters are no blanks.</returns>
    private int draw(Label label, float time)
    {
        var order = 0;
        for (var index = 0; index < _letters.Length; index++)
        {
            if (!_letters[index].isVisible)
                continue;
            var (scale, alpha) = lookAt(time - order++ * delayBetweenCharacters);
            var (place, angle) = placeOf(index);
            label.characters[index].quad =
                LetterMotion.fade(LetterMotion.put(_letters[index].quad, middleOf(index), place, angle, scale), alpha);
        }
        label.showCharacters();
        return order;
    }

    private (float scale, float alpha) lookAt(float age)
    {
        if (age < 0)
            return (0, 0);
        if (!zoomInOut)
            return (1, 1);
        var part = age < zoomInOutDuration ? age / zoomInOutDuration : 1;
        return (zoomCurve.evaluate(part), Math.Clamp(alphaCurve.evaluate(part), 0, 1));
    }

    private Vector2 middleOf(int index) => (_letters[index].quad.a + _letters[index].quad.c) / 2;

    private (Vector2 place, float angle) placeOf(int index)
    {
        var (middle, width) = (middleOf(index), _right - _left);
        if (_letters.Length < 2 || width <= 0 || radius == 0)
            return (middle, 0);
        var center = (_left + _right) / 2;
        var distance = useProportionalSpacing ? middle.X - center : width * (index / (_letters.Length - 1f) - 0.5f);
        var angle = distance / radius;
        var rise = invertArc ? MathF.Cos(angle) - MathF.Cos(width / (2 * radius)) : 1 - MathF.Cos(angle);
        return (new Vector2(center + radius * MathF.Sin(angle), middle.Y + radius * rise), invertArc ? -angle : angle);
    }

    /// <summary>Gives each letter that is due its effect, but for the first ones, which have had theirs.</summary>
    /// <returns>How many have had theirs now.</returns>
    private int addEffects(Label label, int given, float time)
    {
        for (int index = 0, order = 0; index < _letters.Length; index++)
        {
            if (!_letters[index].isVisible || order++ < given || time < given * delayBetweenCharacters)
                continue;
            addEffect(label, placeOf(index).place);
            given++;
        }
        return given;
    }

    private void addEffect(Label label, Vector2 place)
    {
        if (additionalEffect?.copy(label.transform.parent) is not { } effect)
            return;
        var world = label.transform.toWorld(place);
        effect.transform.siblingIndex = label.transform.siblingIndex;
        effect.transform.position = new Vector3(world, label.transform.position.Z);
        effect.setActive(true);
        effect.destroyAfter(additionalEffectDuration);
    }
}
