namespace Velmora.Game.Rooms.Screens.Features;

/// <summary>Brings the feature pictures of the next room into the cache.</summary>
public sealed class FeaturePreloader : Component
{
    [Field] private FeatureLoader _featureLoader = null!;

    protected override void onCreated() => preload().forget();

    private static void drop(Texture? picture) => picture?.Dispose();

    private async Task preload()
    {
        if ((await FeatureLoader.awaitRooms(this)).getNextRoomId() is not 0 and var roomId)
            _featureLoader.loadImages(roomId, drop, drop, drop);
    }
}
