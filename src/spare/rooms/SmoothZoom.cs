namespace Velmora.Spare.Rooms;

/// <summary>Changes the size of a camera in small steps. No room has it today.</summary>
public sealed class SmoothZoom : Component
{
    private const float DURATION = 1;
    private const float INTERVALS = 60;
    private const float MASTER_DIFF = 0.1f;

    public void StartZoom(Camera camera, float finishValue, Action? onComplete) => run(zoom(camera, finishValue, onComplete));

    private static IEnumerator<Wait> zoom(Camera camera, float finishValue, Action? onComplete)
    {
        do
        {
            yield return Wait.seconds(DURATION / INTERVALS);
            camera.orthographicSize += Math.Clamp(finishValue - camera.orthographicSize, -MASTER_DIFF, MASTER_DIFF);
        }
        while (Math.Abs(camera.orthographicSize - finishValue) >= MASTER_DIFF);
        camera.orthographicSize = finishValue;
        onComplete?.Invoke();
    }
}
