/*
 * Keeps which keepsake is on offer, by id and index, and owns the texture of its downloaded
 * picture. setItemData stores the two at once and returns a task for the picture, and until that
 * has come getSprite falls back to the gift. A new picture replaces the old one, whose texture is
 * disposed, as it is when the component goes.
 */
using Velmora.Game.Account.Levels;
using Velmora.Game.Content.Images;
using Velmora.Game.Rooms.Scene.Data;

namespace Velmora.Game.Rooms.Screens.Special;

/// <inheritdoc cref="ISpecialItemDataProvider"/>
public sealed class SpecialItemDataProvider : Component, ISpecialItemDataProvider
{
    private const int ICON_SIZE = 256;

    private Sprite? _iconSprite;
    private string _iconUrl = "";
    private string _currentItemID = "";
    private int _index;

    /// <summary>A wrapped gift stands in for a picture that hasn't come.</summary>
    public Sprite? getSprite() => _iconSprite ?? Sprites.load("Textures/UI/UILibrary/Gifts/gift_featured");

    public Task setItemData(RoomsConfig.SpecialItemData levelData, string id, int index)
    {
        (_currentItemID, _index) = (id, index);
        // After a failed load the sprite is still null, so the same address is tried again.
        return levelData.iconUrl == _iconUrl && _iconSprite != null ? Task.CompletedTask : loadIcon(levelData.iconUrl);
    }

    /// <summary>
    /// Not a plain getter: the level that the configuration gives for the saved number is written
    /// back to the player.
    /// </summary>
    public int getLevelID()
    {
        var player = RoomScreens.player;
        return player.specialLevel = RoomScreens.config<LevelsConfig>().getSpecialLevel(player.specialLevel);
    }

    public string getCurrentItemID() => _currentItemID;

    public int getCurrentIndex() => _index;

    protected override void onDestroyed() => _iconSprite?.texture?.Dispose();

    private Task loadIcon(string url)
    {
        // The keepsake of another room would be a wrong promise.
        _iconSprite?.texture?.Dispose();
        (_iconSprite, _iconUrl) = (null, url);
        var loaded = new TaskCompletionSource();
        var loader = new ImageLoader(this, static () => RoomScreens.cacheFolder("specialIconFeature"));
        // A failure ends the task normally, so whoever awaits it goes on with the gift.
        loader.onError += _ => loaded.SetResult();
        loader.onComplete += texture =>
        {
            // Another address may have been asked for meanwhile, or a second load of the same one
            // may have come first. A texture that isn't kept has no other owner, so it is disposed
            // here.
            if (url == _iconUrl && _iconSprite == null)
                _iconSprite = new Sprite(texture, new Rect(0, 0, Math.Min(ICON_SIZE, texture.width), Math.Min(ICON_SIZE, texture.height)));
            else
                texture.Dispose();
            loaded.SetResult();
        };
        loader.load(url);
        return loaded.Task;
    }
}
