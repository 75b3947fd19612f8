namespace Velmora.Tools.Sheets;

/// <summary>One start of the game, with a player who looks at a part of it.</summary>
/// <param name="files">What lies in the game's data folder before.</param>
public sealed record Visit(string name, Func<Visitor, Task> story, params (string path, string text)[] files);
