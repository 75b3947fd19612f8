namespace Velmora.Engine;

/// <summary>How a motion gathers and loses speed. Where none is named, motions use <see cref="OutQuad"/>.</summary>
public enum Ease
{
#pragma warning disable CS1591 // The names say it.
    Linear,
    InSine, OutSine, InOutSine,
    InQuad, OutQuad, InOutQuad,
    InCubic, OutCubic, InOutCubic,
    InQuart, OutQuart, InOutQuart,
    InQuint, OutQuint, InOutQuint,
    InExpo, OutExpo, InOutExpo,
    InCirc, OutCirc, InOutCirc,
    InBack, OutBack, InOutBack,
    InElastic, OutElastic, InOutElastic,
    InBounce, OutBounce, InOutBounce,
#pragma warning restore CS1591
    /// <summary>Arrives fast, flickers back twice, each time less, and rests at the end.</summary>
    Flash,
}
