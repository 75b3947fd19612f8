using System.Numerics;

namespace Velmora.Desktop;

/// <summary>The closed curtains of the lobby, there at once; the lobby brings the same ones and opens them.</summary>
internal static class FirstPicture
{
    private const string FOLDER = "Textures/UI/Lobby/";

    /// <summary>Reads its pictures while there is no window yet.</summary>
    internal static void getReady() => Pictures.readEarly(FOLDER + "transition_left", FOLDER + "transition_right", FOLDER + "transition_rod");

    /// <summary>Shows them, and calls <paramref name="start"/> as soon as the player sees something.</summary>
    internal static void show(World world, Action<World> start)
    {
        var camera = new SceneObject("Camera").add<Camera>();
        camera.backgroundColor = new Color(0.31f, 0.69f, 0.68f);
        add(camera, "transition_left", -610, 0);
        add(camera, "transition_right", 610, 0);
        add(camera, "transition_rod", 0, 504);
        startAfterIt(world, start).forget();
    }

    private static async Task startAfterIt(World world, Action<World> start)
    {
        await Delay.endOfFrame();
        start(world);
    }

    private static void add(Camera camera, string picture, float x, float y)
    {
        var part = new SceneObject(picture, camera.transform).add<SpriteRenderer>();
        part.sprite = Sprites.load(FOLDER + picture);
        // The middle counts here, whatever point the picture turns about.
        part.transform.localPosition = new Vector3(new Vector2(x, y) / 108 - part.localBounds.center, 0);
    }
}
