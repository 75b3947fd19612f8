namespace Velmora.Game.Rooms.Scene.Ui.Images;

/// <summary>Makes pictures of objects that are put together from several.</summary>
public interface IIconsCreator
{
    /// <summary>The picture is kept under its key until the next scene is loaded.</summary>
    Texture create(SceneObject obj, int width, int height, Func<string> getHash);
}
