namespace Velmora.Game.Events.Framework.Progression;

/// <summary>The timing and the shapes of the panel that follows a won level. Times are seconds.</summary>
public sealed class EventRewardsAnimationSettings : DataAsset
{
    [Field] public float beforeAppearPause = 1;
    [Field] public float appearDelay = 0.4f;
    [Field] public float beforeCollectDelay = 1;
    [Field] public float collectDelay = 0.25f;
    [Field] public float beforeFlyDelay = 0.25f;
    [Field] public float flyToIconDuration = 0.25f;
    [Field] public Ease flyToIconEasing = Ease.Linear;
    [Field] public float flyDuration = 1;
    [Field] public float flyRotation = 360;
    [Field] public float beforeFlyToCenterDelay = 0.5f;
    [Field] public int segmentsOfBezierPath = 15;
    [Field] public float midPointYOffset = 5;
    [Field] public float beforeFlyScaleUpDuration = 1;
    [Field] public float beforeFlyScaleUpFactor = 1.26f;
    [Field] public float initialScaleUpDuration = 0.1f;
    [Field] public float initialScaleUpFactor = 1.07f;
    [Field] public float secondaryScaleUpDuration = 0.1f;
    [Field] public float secondaryScaleUpFactor = 1.2f;
    [Field] public float finalScaleDownDuration = 0.15f;
    [Field] public float scaleDownFactor = 0.5f;
    [Field] public Ease flyInterpolation = Ease.OutSine;
}
