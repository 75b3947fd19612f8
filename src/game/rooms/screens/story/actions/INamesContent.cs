namespace Velmora.Game.Rooms.Screens.Story.Actions;

/// <summary>An action that names things or texts, or can be given what makes no sense, so that a check can look at it.</summary>
public interface INamesContent
{
    /// <summary>Boxes and furniture of the room, by id or name.</summary>
    IEnumerable<string> things => [];

    /// <summary>Keys of texts; an empty one stands for none.</summary>
    IEnumerable<string> texts => [];

    /// <summary>What else is wrong with it, or null.</summary>
    string? problem => null;
}
