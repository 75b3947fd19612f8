/*
 * Files each controller under its runtime class, so asking by an interface yields null even when
 * an added controller implements it.
 */
namespace Velmora.Game.Match3.Engine;

/// <summary>Keeps entity controllers by their class.</summary>
public sealed class EntityControllersKeeper : IEntityControllersKeeper
{
    private readonly Dictionary<Type, IEntityController> _entityControllers = [];

    public void add(IEntityController controller) => _entityControllers.TryAdd(controller.GetType(), controller);

    public T? get<T>() where T : class, IEntityController => _entityControllers.GetValueOrDefault(typeof(T)) as T;
}
