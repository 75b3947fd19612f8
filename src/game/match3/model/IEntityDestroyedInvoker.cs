namespace Velmora.Game.Match3.Model;

/// <summary>Tells which pieces of a field are destroyed.</summary>
public interface IEntityDestroyedInvoker
{
    event Action<Entity>? onEntityDestroyed;

    void AddOnEntityWasDestroyedListener(Action<Entity> listener);

    /// <summary>Drops every listener.</summary>
    void RemoveOnEntityWasDestroyedListeners();
}
