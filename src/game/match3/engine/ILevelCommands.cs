namespace Velmora.Game.Match3.Engine;

/// <summary>Decides which commands a level has.</summary>
public interface ILevelCommands
{
    /// <summary>Adds what makes the field.</summary>
    void addSetUpCommands(CommandRunner commands);

    /// <summary>Adds what acts on the finished field.</summary>
    void addFieldCommands(CommandRunner commands);
}
