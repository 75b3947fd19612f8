namespace Velmora.Game.Match3.Engine;

/// <summary>The controllers of a level's cell elements, one of each class.</summary>
public interface ICellModifierControllersKeeper
{
    /// <summary>A later one of the same class takes the place of the first.</summary>
    void add(ICellModifierController controller);

    /// <summary>The controller of exactly that class; an error when there is none.</summary>
    T get<T>() where T : class, ICellModifierController;
}
