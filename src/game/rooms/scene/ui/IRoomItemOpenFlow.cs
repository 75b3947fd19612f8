namespace Velmora.Game.Rooms.Scene.Ui;

/// <summary>One thing that the player goes through when a piece of furniture opens.</summary>
public interface IRoomItemOpenFlow
{
    /// <summary>Ends when the player is through with it.</summary>
    Task start();
}
