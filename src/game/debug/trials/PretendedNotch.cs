namespace Velmora.Game.Debug.Trials;

/// <summary>Covers the edges of the screen as a phone's camera and bar do, to see what gives way.</summary>
public sealed class PretendedNotch : Component
{
    public void cover(bool isCovered) => Screen.resize(Screen.width, Screen.height, isCovered ? new Insets(90, 0, 40, 30) : default);
}
