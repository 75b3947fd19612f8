/*
 * Gathers a description of the current room from the room services, the configs and the room
 * scene. describeCurrentRoom refreshes it on demand, and between calls the fields keep what was
 * last found.
 */
using Velmora.Game.Account.Levels;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Configs;
using Velmora.Game.Rooms.Scene;
using Velmora.Game.Rooms.Scene.Data;
using Velmora.Game.Rooms.Scene.Items;

namespace Velmora.Game.Tracking.State;

/// <summary>The room that the player is in.</summary>
public class TrackingRoomData : ITrackingData
{
    public int roomId;
    public int roomOrder;

    /// <summary>The box that was bought last.</summary>
    public string? boxId;

    public int assetId;
    public string? assetName;
    public int assetVersion;
    public int openedBoxes;
    public int totalBoxes;
    public int roomsCompleted;
    public int levelId;

    public void describeCurrentRoom()
    {
        // Both services are needed; if either is missing, all fields keep their former values.
        if (GameSession.findService<IRoomManager>() is not { } manager || GameSession.findService<IRoomsMetadataProvider>() is not { } metadata)
            return;
        roomId = manager.currentRoomId;
        // A room missing from the config gets order 0, and likewise an unknown asset gets no name
        // and version 0.
        roomOrder = ReportedGame.config<RoomsConfig>()?.getRoom(roomId)?.order ?? 0;
        assetId = metadata.getAssetId(roomId);
        var asset = ReportedGame.config<AssetsConfig>()?.getAsset(assetId);
        (assetName, assetVersion) = (asset?.n, asset?.v ?? 0);
        // The counts and levelId are written only when the callback runs with a scene; until then
        // they still hold the earlier values.
        RoomSceneManager.findInstance(scene =>
        {
            openedBoxes = scene.roomDataManager.roomProgression.getOpenedItemsCount(RoomItemType.BOX);
            totalBoxes = scene.roomDataManager.roomProgression.getItemsCount(RoomItemType.BOX);
            roomsCompleted = metadata.roomsProgression.getCompletedRoomsCount();
            levelId = GameSession.findService<ILevelProgression>()?.getCurrentLevelId().id ?? 0;
        });
    }
}
