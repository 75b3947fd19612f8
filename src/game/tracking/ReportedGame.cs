using Velmora.Game.App.Session;
using Velmora.Game.Content.Configs;
using Velmora.Game.Economy;
using Velmora.Game.Rooms.Scene;
using Velmora.Game.Rooms.Scene.Data;
using Velmora.Game.Rooms.Screens.Selection;

namespace Velmora.Game.Tracking;

/// <summary>How analytics look at the running game. They outlive its parts and begin before them, so any of these may be missing.</summary>
internal static class ReportedGame
{
    public static RoomsContext? rooms => GameSession.getModel()?.getContext<RoomsContext>(RoomsContext.NAME);

    public static int packVersion => GameSession.findService<IConfigProvider>()?.getPackVersion() ?? 0;

    public static bool isInFirstRoom => GameSession.findService<IRoomManager>() is { } room && room.currentRoomId == config<RoomsConfig>()?.getFirstRoomId();

    public static T? config<T>() where T : BaseConfig => GameSession.findService<IConfigProvider>()?.getConfig<T>();

    public static int balanceOf(CurrencyTypes currency) => GameSession.findService<ICurrencyManager>()?.getCurrency(currency) ?? 0;
}
