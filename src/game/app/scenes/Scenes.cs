namespace Velmora.Game.App.Scenes;

/// <summary>The scenes of the game; the names are those of their files.</summary>
public enum Scenes
{
    Lobby = 0,

    /// <summary>Never loaded: levels run inside the room scene.</summary>
    GameScene = 1,

    RoomScene = 2,
}
