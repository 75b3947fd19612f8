namespace Velmora.Game.Match3.Engine;

/// <summary>Keeps the controllers of cell elements by their class.</summary>
public sealed class CellModifierControllersKeeper : ICellModifierControllersKeeper
{
    private readonly Dictionary<Type, ICellModifierController> _controllers = [];

    public void add(ICellModifierController controller) => _controllers[controller.GetType()] = controller;

    public T get<T>() where T : class, ICellModifierController => (T)_controllers[typeof(T)];
}
