using System.Numerics;

namespace Velmora.Game.Core.Ui;

/// <summary>Lets the letters of a label appear one by one along an arc.</summary>
public sealed class TextArcAnimator : Component
{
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

    private bool _isAnimating;

    public void PlayAnimation()
    {
        if (!_isAnimating && get<Label>() is { } label)
            run(animate(label));
    }

    public void StopAnimation()
    {
        stopAllRoutines();
        _isAnimating = false;
    }

    protected override void onEnabled()
    {
        if (playOnEnable)
            PlayAnimation();
    }

    protected override void onDisabled() => StopAnimation();

    private IEnumerator<Wait> animate(Label label)
    {
        _isAnimating = true;
        if (initialDelay > 0)
            yield return Wait.seconds(initialDelay);

        var letters = label.characters.ToArray();
        var shown = Enumerable.Range(0, letters.Length).Where(i => letters[i].isVisible).ToArray();
        if (shown.Length > 0)
        {
            var first = letters[shown[0]].quad.a.X;
            var last = letters[shown[^1]].quad.d.X;
            var start = World.current.clock.time;
            var ended = 0;
            while (ended < shown.Length)
            {
                ended = 0;
                for (var order = 0; order < shown.Length; order++)
                {
                    var age = (float)(World.current.clock.time - start) - order * delayBetweenCharacters;
                    var index = shown[order];
                    ended += draw(label, index, letters[index].quad, age, first, last, letters.Length) ? 1 : 0;
                }
                label.showCharacters();
                yield return Wait.frame;
            }
        }
        _isAnimating = false;
    }

    /// <returns>Whether the letter has come to rest.</returns>
    private bool draw(Label label, int index, Quad letter, float age, float first, float last, int count)
    {
        var middle = (letter.a + letter.c) / 2;
        var (place, angle) = placeFor(middle, index, first, last, count);
        var part = !zoomInOut && age >= 0 ? 1 : zoomInOutDuration > 0 ? Math.Clamp(age / zoomInOutDuration, 0, 1) : age >= 0 ? 1 : 0;
        if (age >= 0 && age < World.current.clock.deltaTime)
            addEffect(label, place);
        var isResting = part >= 1;
        var scale = isResting ? 1 : zoomCurve.evaluate(part);
        var alpha = age < 0 ? 0 : isResting ? 1 : Math.Clamp(alphaCurve.evaluate(part), 0, 1);
        label.characters[index].quad = LetterMotion.fade(LetterMotion.put(letter, middle, place, angle, scale), alpha);
        return isResting;
    }

    internal (Vector2 place, float angle) placeFor(Vector2 middle, int index, float first, float last, int count)
    {
        var width = last - first;
        if (count < 2 || width <= 0 || radius == 0)
            return (middle, 0);
        var center = (first + last) / 2;
        var distance = useProportionalSpacing ? middle.X - center : width * (index / (count - 1f) - 0.5f);
        var angle = distance / radius;
        var rise = invertArc ? MathF.Cos(angle) - MathF.Cos(width / (2 * radius)) : 1 - MathF.Cos(angle);
        return (new Vector2(center + radius * MathF.Sin(angle), middle.Y + radius * rise), invertArc ? -angle : angle);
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
