namespace Velmora.Engine;

/// <summary>The motions of what is drawn. Each belongs to the component that it changes.</summary>
public static class DrawableTweens
{
    /// <summary>Changes the colour, the alpha with it.</summary>
    public static Tween tweenColor(this Drawable drawable, Color to, float seconds) =>
        Tween.to(drawable, static x => x.color, static (x, value) => x.color = value, to, seconds);

    /// <summary>Fades.</summary>
    public static Tween tweenAlpha(this Drawable drawable, float to, float seconds) =>
        Tween.to(drawable, static x => x.color.a, static (x, value) => x.color = x.color.withAlpha(value), to, seconds);

    /// <summary>Fades everything in the group.</summary>
    public static Tween tweenAlpha(this CanvasGroup group, float to, float seconds) =>
        Tween.to(group, static x => x.alpha, static (x, value) => x.alpha = value, to, seconds);

    /// <summary>Fills a filled image up, or empties it.</summary>
    public static Tween tweenFill(this Image image, float to, float seconds) =>
        Tween.to(image, static x => x.fillAmount, static (x, value) => x.fillAmount = value, to, seconds);
}
