using System.Numerics;

namespace Velmora.Desktop;

/// <summary>The closed curtains of the lobby, there at once; the lobby brings the same ones and opens them.</summary>
internal static class FirstPicture
{
    private const string FOLDER = "Textures/UI/Lobby/", FIRST_SOUND = "Sounds/effects/cat_select";

    private static readonly string[] _lobby =
        ["lobby_sky", "lobby_hills", "lobby_lawn", "lobby_house", "lobby_garden", "lobby_front", "lobby_clouds", "logo", "transition_sign"];

    /// <summary>Reads its pictures while there is no window yet.</summary>
    internal static void getReady() =>
        Pictures.readEarly(FOLDER + "transition_left", FOLDER + "transition_rod");

    /// <summary>
    /// Shows them, and calls <paramref name="start"/> when the player sees them and the game <paramref name="isReady"/>. What goes
    /// wrong in that is told to <paramref name="giveUp"/>.
    /// </summary>
    internal static void show(World world, Func<bool> isReady, Action<World> start, Action<string> giveUp)
    {
        // What has been read so far stays. Nothing moves yet; later, the collector would stop a longer frame to copy it.
        GC.Collect(1);
        var camera = new SceneObject("Camera").add<Camera>();
        camera.backgroundColor = new Color(0.31f, 0.69f, 0.68f);
        add(camera, "transition_left", -610, 0);
        add(camera, "transition_left", 610, 0, isMirrored: true);
        add(camera, "transition_rod", 0, 504);
        // The time until the game is ready is good for reading what stands behind the curtains.
        Sprites.prepare(_lobby.Select(static x => Sprites.load(FOLDER + x))).forget();
        startAfterIt(world, isReady, start, giveUp).forget();
    }

    private static async Task startAfterIt(World world, Func<bool> isReady, Action<World> start, Action<string> giveUp)
    {
        await Delay.endOfFrame();
        await Delay.frame();
        // With the first sound the device begins to open, which may take a while.
        Resources.load<SoundClip>(FIRST_SOUND);
        await DesktopGame.readAhead();
        // Late enough in a frame, so that the session has its own first frame after this one.
        await Delay.frame();
        await Delay.until(isReady);
        try
        {
            start(world);
        }
        catch (Exception error)
        {
            // Otherwise the player would look at closed curtains for ever.
            Log.exception(error, "starting");
            giveUp(error.Message);
            world.quit();
        }
    }

    private static void add(Camera camera, string picture, float x, float y, bool isMirrored = false)
    {
        var part = new SceneObject(picture, camera.transform).add<SpriteRenderer>();
        part.sprite = Sprites.load(FOLDER + picture);
        part.flipX = isMirrored;
        // The middle counts here, whatever point the picture turns about.
        part.transform.localPosition = new Vector3(new Vector2(x, y) / PictureInfo.usualPixelsPerUnit - part.localBounds.center, 0);
    }
}
