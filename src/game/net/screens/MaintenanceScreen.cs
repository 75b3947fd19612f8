using Velmora.Engine;
using Velmora.Game.App.Session;

namespace Velmora.Game.Net.Screens;

/// <summary>Says why the game can't be played now. It stays for the rest of the run.</summary>
public sealed class MaintenanceScreen : SilentScreen
{
    [Field] private readonly Label? _message = null;

    protected override void onEnabled()
    {
        base.onEnabled();
        if (_message != null && GameSession.getModel()?.getContext<MaintenanceContext>(MaintenanceContext.NAME) is { message: not "" } context)
            _message.text = context.message;
    }
}
