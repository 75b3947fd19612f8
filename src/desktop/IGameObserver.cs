namespace Velmora.Desktop;

/// <summary>Somebody who watches the game in its window, such as to measure it. Players' games have none, and pay nothing for it.</summary>
public interface IGameObserver
{
    /// <summary>The game begins, behind its first picture.</summary>
    void onStart(World world);

    /// <summary>A picture has been made, at that cost.</summary>
    void onPicture(FrameCost cost);
}
