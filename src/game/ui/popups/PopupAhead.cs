using Velmora.Game.App.Session;

namespace Velmora.Game.Ui.Popups;

/// <summary>Has a large popup made in small steps while nothing moves quickly, so that the button that opens it needn't wait.</summary>
public sealed class PopupAhead : Component
{
    [Field] private string _template = "";

    protected override void onEnabled()
    {
        // Where nobody looks, nobody waits either.
        if (World.current.options.isLive)
            make().forget();
    }

    private async Task make()
    {
        await Delay.until(() => isDestroyed || Drawing.current.motion.isCalm);
        if (isDestroyed)
            return;
        await Resources.loadGently(_template);
        if (isDestroyed || Resources.load<SceneObject>(_template)?.get<BasePopup>() is not { } template)
            return;
        if (GameSession.Instance?.getPopupManager().getPopup(template.GetType()) is { } popup)
            await Pictures.bring(popup.sceneObject);
    }
}
