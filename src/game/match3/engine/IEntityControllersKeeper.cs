namespace Velmora.Game.Match3.Engine;

/// <summary>The entity controllers of a level, one of each class.</summary>
public interface IEntityControllersKeeper : IEntityController
{
    /// <summary>The first of a class stays.</summary>
    void add(IEntityController controller);

    /// <summary>The controller of exactly that class, or null.</summary>
    T? get<T>() where T : class, IEntityController;
}
