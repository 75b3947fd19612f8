using Velmora.Game.App.Session;
using Velmora.Game.Content.Configs;
using Velmora.Game.Content.Localization;
using Velmora.Game.Core.Registry;
using Velmora.Game.Rooms.Scene;
using Velmora.Game.Rooms.Scene.Data;
using Velmora.Game.Rooms.Screens.Story;

namespace Velmora.Game.Lobby;

/// <summary>Gives the lobby the talk of those who live in the house, for as long as the lobby stands.</summary>
public sealed class LobbyContextInitializer : Component
{
    protected override void onCreated() =>
        GameSession.getServiceLocator().waitServices<IRoomManager, ILocalizationManager>((_, texts) =>
        {
            if (exists(this))
                GameSession.getModel().registerContext(LobbyDialogContext.Name, new LobbyDialogContext(texts, getCurrentRoom));
        });

    protected override void onDestroyed() => GameSession.getModel()?.unregisterContext(LobbyDialogContext.Name);

    private static RoomsConfig.Room? getCurrentRoom()
    {
        var services = GameSession.getServiceLocator();
        return services.getService<IConfigProvider>().getConfig<RoomsConfig>().getRoom(services.getService<IRoomManager>().currentRoomId);
    }
}
