namespace Velmora.Game.Core.Ui;

/// <summary>Makes elements the larger the longer the screen is.</summary>
public sealed class ScreenRatioObjectsFitter : Component
{
    [Field] private List<ObjectToScale> _objectsToScale = [];
    [Field] private float minWidthToHeightRatio = 1.3333334f;
    [Field] private float maxWidthToHeightRatio = 2.2f;

    protected override void onFirstFrame()
    {
        var length = (ScreenUtils.getAspectRatioValue() - minWidthToHeightRatio) / (maxWidthToHeightRatio - minWidthToHeightRatio);
        foreach (var item in _objectsToScale)
            if (item.transform != null)
                item.transform.localScale *= 1 + (item.scaleMaxValue - 1) * length;
    }

    public sealed class ObjectToScale
    {
        [Field] public Transform? transform;

        /// <summary>The scale on the longest screen.</summary>
        [Field] public float scaleMaxValue = 1;
    }
}
