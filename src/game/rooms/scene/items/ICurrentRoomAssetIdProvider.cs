namespace Velmora.Game.Rooms.Scene.Items;

/// <summary>Says which packages the current room needs.</summary>
public interface ICurrentRoomAssetIdProvider
{
    List<int> getCurrentRoomAssetsToLoad();
}
