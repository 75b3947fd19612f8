using Velmora.Game.App.Session;
using Velmora.Game.Core.Events;

namespace Velmora.Game.Economy.Wallet;

/// <summary>Sits on a meter and tells when its show animation begins.</summary>
public sealed class TopWalletPanelItem : Component
{
    /// <summary>Carries the key of the meter.</summary>
    public const string START_SHOW_EVENT = GameGlobalEvents.START_SHOW_TOP_PANEL_METER;

    [Field] private string _key = "";

    public void onStartShow() => GameSession.findService<IEventManager>()?.invoke(START_SHOW_EVENT, _key);
}
