using Velmora.Game.App.Session;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Net.Screens;

/// <summary>Says why the game can't be played now. It stays for the rest of the run.</summary>
public sealed class MaintenanceScreen : SilentScreen
{
    [Field] private readonly Label? _message = null;

    protected override void onEnabled()
    {
        base.onEnabled();
        if (_message == null
            || GameSession.getModel()?.getContext<MaintenanceContext>(MaintenanceContext.NAME) is not { message: not "" } context)
            return;
        // It would put the usual words back.
        _message.get<BindView>()?.destroy();
        _message.text = context.message;
    }
}
