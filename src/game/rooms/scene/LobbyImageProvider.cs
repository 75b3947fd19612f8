using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Ui;
using Velmora.Game.Rooms.Scene.Data;

namespace Velmora.Game.Rooms.Scene;

/// <inheritdoc cref="ILobbyImageProvider"/>
public sealed class LobbyImageProvider(
    IRoomManager roomManager, IConfigProvider configProvider, Func<IRoomsProgression> getRoomsProgression)
    : ILobbyImageProvider
{
    private const string FOLDER_NAME_TEMPLATE = "roomID_";

    public (string path, string folder) getCurrentRoomBackgroundLink() => getUrlAndFolderName(roomManager.currentRoomId);

    public (string path, string folder) getNextRoomBackgroundLink() =>
        getRoomsProgression().getNextRoomId() is var next and not 0 ? getUrlAndFolderName(next) : getCurrentRoomBackgroundLink();

    private (string path, string folder) getUrlAndFolderName(int roomId)
    {
        var room = configProvider.getConfig<RoomsConfig>().rooms.FirstOrDefault(x => x.id == roomId);
        if (room == null)
            return ("", "");
        return (ScreenUtils.getAspectRatio() == AspectRatio.WIDE ? room.previewImg1 : room.previewImg2, FOLDER_NAME_TEMPLATE + roomId);
    }
}
