using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Ui;
using Velmora.Game.Rooms.Scene.Data;

namespace Velmora.Game.Rooms.Scene;

/// <inheritdoc cref="ILobbyImageProvider"/>
public sealed class LobbyImageProvider(IRoomManager roomManager, IConfigProvider configProvider) : ILobbyImageProvider
{
    public (string path, string folder) getCurrentRoomBackgroundLink() => linkOf(roomManager.currentRoomId);

    /// <summary>There is one room, which is followed by itself.</summary>
    public (string path, string folder) getNextRoomBackgroundLink() => getCurrentRoomBackgroundLink();

    private (string path, string folder) linkOf(int roomId)
    {
        var room = configProvider.getConfig<RoomsConfig>().rooms.FirstOrDefault(x => x.id == roomId);
        if (room == null)
            return ("", "");
        return (ScreenUtils.getAspectRatio() == AspectRatio.WIDE ? room.previewImg1 : room.previewImg2, "roomID_" + roomId);
    }
}
