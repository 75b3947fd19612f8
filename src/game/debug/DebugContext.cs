using Velmora.Game.App.Session;
using Velmora.Game.Debug.Haptics;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Debug;

/// <summary>The commands of the testers' screens.</summary>
public sealed class DebugContext : DataContext
{
    public const string NAME = "debug";

    public DebugContext() =>
        this["showHapticMenu"] = (Action)(static () => GameSession.Instance?.getPopupManager().showPopup<HapticDebugMenu>());
}
