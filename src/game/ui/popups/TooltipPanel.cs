namespace Velmora.Game.Ui.Popups;

/// <summary>A hint beside a button, which the next touch anywhere closes.</summary>
public class TooltipPanel : Component
{
    private bool _hasJustSwitched;

    public void Switch()
    {
        sceneObject.setActive(!sceneObject.isActive);
        _hasJustSwitched = true;
    }

    protected override void onAfterFrame()
    {
        // The touch that opened it is still down.
        if (_hasJustSwitched)
            _hasJustSwitched = false;
        else if (Fingers.current.list.Count > 0)
            sceneObject.setActive(false);
    }
}
