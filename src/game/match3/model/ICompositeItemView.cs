namespace Velmora.Game.Match3.Model;

/// <summary>The one picture of an element that covers several cells.</summary>
public interface ICompositeItemView
{
    /// <summary>The element was hit and has that many hit points left.</summary>
    void onHit(int hp);
}
