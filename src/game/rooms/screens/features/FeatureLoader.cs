/*
 * Looks up a room's picture links in RoomsConfig and fetches each picture through an ImageLoader
 * of its own, with "roomFeatures" as the cache folder. A room needs both the main and the
 * background link, or nothing is fetched and the object is switched off, while the additional
 * picture is optional. FeatureView and FeaturePreloader await awaitRooms before they ask for a
 * room id and load.
 */
using Velmora.Game.App.Session;
using Velmora.Game.Content.Images;
using Velmora.Game.Core.Registry;
using Velmora.Game.Rooms.Scene.Data;

namespace Velmora.Game.Rooms.Screens.Features;

/// <summary>
/// Fetches the three feature pictures of a room. It stands on an object of its own, which it switches off for a room without them.
/// </summary>
public sealed class FeatureLoader : Component
{
    /// <summary>Each callback gets its picture, which it then owns, or null.</summary>
    public void loadImages(int roomId, Action<Texture?> onFeatureImageLoaded, Action<Texture?> onBackgroundFeatureImageLoaded,
        Action<Texture?> onAdditionalImageLoaded)
    {
        var (feature, background) = (getFeatureImageUrl(roomId), getBackroundFeatureImageUrl(roomId));
        // With either link missing no callback is run at all, so a caller must not wait for one.
        if (feature.Length == 0 || background.Length == 0)
        {
            hideFeature();
            return;
        }
        loadImage(feature, onFeatureImageLoaded);
        loadImage(background, onBackgroundFeatureImageLoaded);
        loadImage(getAdditionalImageUrl(roomId), onAdditionalImageLoaded);
    }

    public string getFeatureImageUrl(int roomId) => findRoom(roomId) is { featureImg.Length: > 0 } room ? room.getFeatureLink() : "";

    public string getBackroundFeatureImageUrl(int roomId) =>
        findRoom(roomId) is { featureImgBg.Length: > 0 } room ? room.getFeatureBackgroundLink() : "";

    public string getAdditionalImageUrl(int roomId) =>
        findRoom(roomId) is { featureImgAdditional.Length: > 0 } room ? room.getFeatureAdditionaLink() : "";

    public void hideFeature() => sceneObject.setActive(false);

    /// <summary>The rooms, once the player has logged in.</summary>
    internal static async Task<IRoomsProgression> awaitRooms(Component waiting)
    {
        await Delay.until(static () => GameSession.Instance is { isAuthProcessComplete: true }, token: waiting.lifetimeToken);
        return (await GameSession.getServiceLocator().awaitServiceAsync<IRoomsMetadataProvider>()).roomsProgression;
    }

    /// <summary>
    /// An unknown id gives null, which the link getters turn into "", so it is treated like a room
    /// without pictures.
    /// </summary>
    private static RoomsConfig.Room? findRoom(int roomId) =>
        RoomScreens.config<RoomsConfig>().rooms.FirstOrDefault(room => room.id == roomId);

    private void loadImage(string url, Action<Texture?> onTextureLoaded)
    {
        // Only the additional link can be empty here; its callback still runs, with null.
        if (url.Length == 0)
        {
            onTextureLoaded(null);
            return;
        }
        var loader = new ImageLoader(this, static () => RoomScreens.cacheFolder("roomFeatures"));
        loader.onComplete += onTextureLoaded;
        // A failed load also ends in null, so the receiver handles failure and absence in one way.
        loader.onError += _ => onTextureLoaded(null);
        loader.load(url);
    }
}
