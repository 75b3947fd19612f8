namespace Velmora.Game.Match3.View;

/// <summary>Copies of one template below one parent, used again and again. They are switched off while they wait.</summary>
public sealed class TemplatePool<T>(SceneObject template, Transform parent) where T : Component
{
    private readonly Stack<T> _free = [];

    /// <summary>Told of every new copy, once.</summary>
    public Action<T>? onMade;

    /// <summary>A copy that is still switched off, as it was given back.</summary>
    public T take()
    {
        if (_free.TryPop(out var free))
            return free;
        var copy = template.copy(parent);
        copy.setActive(false);
        var made = copy.get<T>() ?? throw new InvalidOperationException($"The template {template.name} has no {typeof(T).Name}.");
        onMade?.Invoke(made);
        return made;
    }

    /// <summary>Makes copies ahead of time.</summary>
    public void prepare(int count)
    {
        var made = new List<T>(count);
        while (made.Count < count)
            made.Add(take());
        made.ForEach(_free.Push);
    }

    public void giveBack(T item)
    {
        item.sceneObject.setActive(false);
        _free.Push(item);
    }
}
