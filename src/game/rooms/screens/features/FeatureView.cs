/*
 * Fills three images with the current room's feature pictures. They stay disabled from onCreated
 * until load has the rooms; the intro area then gets its built-in sprites at once, and downloaded
 * pictures replace what is there as each callback arrives. Textures received from the loader are
 * collected in _textures and disposed with this component.
 */
using Velmora.Game.App.Contexts;
using Velmora.Game.App.Session;

namespace Velmora.Game.Rooms.Screens.Features;

/// <summary>Shows the feature pictures of the current room; those of the intro area are built in.</summary>
public sealed class FeatureView : Component
{
    private readonly List<Texture> _textures = [];

    [Field] private Image _image = null!;
    [Field] private Image _background = null!;
    [Field] private Image _additionalImage = null!;
    [Field] private FeatureLoader _featureLoader = null!;
    [Field] private Sprite? _firstRoomSprite;
    [Field] private Sprite? _firstRoomBackgroundSprite;
    [Field] private Sprite? _firstAdditionalSprite;

    public static bool isFeatureUnlocked() => GameSession.service<IFeatureStatusProvider>().isFeatureUnlocked(GameFeatures.FEATURE_ICON);

    public void hideFeature() => sceneObject.setActive(false);

    protected override void onCreated()
    {
        _additionalImage.enabled = _background.enabled = _image.enabled = false;
        load().forget();
    }

    protected override void onDestroyed() => _textures.ForEach(static texture => texture.Dispose());

    /// <summary>
    /// The sprite is set even while the feature is locked, but the image is enabled only if it has
    /// a sprite and the feature is unlocked at this moment; a later unlock needs another call.
    /// </summary>
    private static void show(Image image, Sprite? sprite) =>
        (image.sprite, image.enabled) = (sprite, sprite != null && isFeatureUnlocked());

    private async Task load()
    {
        var rooms = await FeatureLoader.awaitRooms(this);
        if (rooms.isIntroArea(rooms.getCurrentRoomId()))
            setupEmbeddedSprites();
        // The additional picture goes straight to show, so its absence disables only that image.
        _featureLoader.loadImages(rooms.getCurrentRoomId(),
            texture => showOrGiveUp(_image, texture), texture => showOrGiveUp(_background, texture),
            texture => show(_additionalImage, createSprite(texture)));
    }

    private void setupEmbeddedSprites()
    {
        show(_image, _firstRoomSprite);
        show(_background, _firstRoomBackgroundSprite);
        show(_additionalImage, _firstAdditionalSprite);
    }

    /// <summary>
    /// Without its main or background picture the whole view is switched off.
    /// </summary>
    private void showOrGiveUp(Image image, Texture? texture)
    {
        show(image, createSprite(texture));
        if (texture == null)
            hideFeature();
    }

    private Sprite? createSprite(Texture? texture)
    {
        if (texture == null)
            return null;
        // The loader hands over ownership, so each texture is noted here for disposal in
        // onDestroyed.
        _textures.Add(texture);
        return new Sprite(texture);
    }
}
