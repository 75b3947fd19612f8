namespace Velmora.Game.Core.Ui;

/// <summary>Keeps copies of one template below itself and gives them out again and again.</summary>
public sealed class ObjectPool : Component
{
    private readonly HashSet<SceneObject> _objects = [];
    private Queue<SceneObject>? _pool;

    [Field] private SceneObject? _template;

    /// <summary>How many copies are made at the start.</summary>
    [Field] private int _pollSize = 30;

    /// <summary>The copy that has been free for longest, or a new one. It comes as it was given back.</summary>
    public SceneObject getObject()
    {
        var pool = _pool ??= fill();
        return pool.TryDequeue(out var free) ? free : create();
    }

    /// <summary>Takes a copy back. The caller returns each one once.</summary>
    public void returnObjectToPool(SceneObject obj)
    {
        (_pool ??= fill()).Enqueue(obj);
        obj.transform.setParent(transform, false);
    }

    /// <summary>Whether the object comes from this pool, given out or not.</summary>
    public bool hasObject(SceneObject obj) => _objects.Contains(obj);

    protected override void onCreated() => _pool ??= fill();

    private Queue<SceneObject> fill()
    {
        var pool = new Queue<SceneObject>();
        for (var i = 0; i < _pollSize; i++)
            pool.Enqueue(create());
        return pool;
    }

    private SceneObject create()
    {
        var copy = (_template ?? throw new InvalidOperationException($"{sceneObject.path} has no template to copy.")).copy(transform);
        _objects.Add(copy);
        return copy;
    }
}
