namespace Velmora.Spare.Rooms;

/// <summary>Marks the box with a favourite on a bar of all boxes. No template has it today.</summary>
public sealed class FeaturedItemComponent : Component
{
    [Field] private Transform _progress = null!;
    [Field] private Transform _progressWithCheckmark = null!;

    public void initialize(bool isComplete, int boxPos, int maxBoxCount)
    {
        _progress.sceneObject.setActive(!isComplete);
        _progressWithCheckmark.sceneObject.setActive(isComplete);
        var marker = isComplete ? _progressWithCheckmark : _progress;
        marker.anchoredPosition = marker.anchoredPosition with { X = getPosition(boxPos, maxBoxCount) };
    }

    public float getPosition(int boxPos, int maxBoxCount) => transform.rect.width / Math.Max(1, maxBoxCount) * boxPos;
}
