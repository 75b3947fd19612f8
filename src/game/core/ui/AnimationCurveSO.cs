using Velmora.Game.Core.Constants;

namespace Velmora.Game.Core.Ui;

/// <summary>A curve that several things share.</summary>
public sealed class AnimationCurveSO : DataAsset
{
    [Field] private Curve _animationCurve = null!;

    public Curve animationCurve => _animationCurve;

    /// <summary>The curve at a path below the data assets, such as "Effects/HintEffectCurve", or null.</summary>
    public static AnimationCurveSO? load(string path) => Resources.load<AnimationCurveSO>(ApplicationConstants.DATA_ASSETS_FOLDER + path);

    public float evaluate(float t) => _animationCurve.evaluate(t);
}
