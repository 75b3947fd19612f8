namespace Velmora.Game.Match3.Engine;

/// <summary>A part of a command's logic that lives as long as the level.</summary>
public interface IComponent
{
    void initialize(ILevelController controller);

    void clear();

    void destroy();
}
