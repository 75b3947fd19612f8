namespace Velmora.Game.Match3.View.Flights;

/// <summary>Copies of one flying thing. Nobody gives them back: one that is switched off is free.</summary>
/// <param name="template">What is copied.</param>
/// <param name="parent">Where the copies lie.</param>
/// <param name="onMade">Told of every new copy, once.</param>
public sealed class FlightPool<T>(SceneObject template, Transform parent, Action<T>? onMade = null) where T : Component
{
    /// <summary>All copies, in the order in which they were made.</summary>
    public List<T> items { get; } = [];

    /// <summary>Makes copies ahead of time, until there are so many.</summary>
    public void prepare(int count)
    {
        while (items.Count < count)
            make();
    }

    public T? findResting() => items.Find(static item => !item.sceneObject.activeSelf);

    /// <summary>A free copy, or a new one. It stays free until it is switched on.</summary>
    public T take() => findResting() ?? make();

    private T make()
    {
        var copy = template.copy(parent);
        copy.name = template.name;
        copy.setActive(false);
        var item = copy.get<T>() ?? throw new InvalidOperationException($"The template {template.name} has no {typeof(T).Name}.");
        items.Add(item);
        onMade?.Invoke(item);
        return item;
    }
}
