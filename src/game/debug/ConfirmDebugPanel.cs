namespace Velmora.Game.Debug;

/// <summary>Asks before something is done that can't be undone.</summary>
public sealed class ConfirmDebugPanel : Component
{
    public event Action<bool>? answer;

    public void onYesClicked() => close(true);

    public void onNoClicked() => close(false);

    public void onBackClicked() => close(false);

    private void close(bool isYes)
    {
        answer?.Invoke(isYes);
        sceneObject.setActive(false);
    }
}
