namespace Velmora.Engine;

/// <summary>A node of the scene: a name, a place and the components that make it something.</summary>
public sealed partial class SceneObject : IPerishable
{
    internal readonly List<Component> _components = [];
    private bool _activeSelf;

    /// <summary>Makes an object, under a parent or at the root of the current scene.</summary>
    public SceneObject(string name = "", Transform? parent = null, bool active = true)
    {
        this.name = name;
        transform = new Transform(this);
        _activeSelf = active;
        var world = World.current;
        isTemplate = parent?.sceneObject.isTemplate ?? world.buildsTemplates;
        world.addRoot(transform);
        if (parent != null)
            transform.setParent(parent, false);
        else
            updateActive(true);
    }

    /// <summary>Whether this is a pattern for copies: it stands in no scene, is never active and never found by searches.</summary>
    public bool isTemplate { get; private set; }

    /// <summary>The name by which it is found.</summary>
    public string name { get; set; }

    /// <summary>A label for finding objects of one kind; may be empty.</summary>
    public string tag { get; set; } = "";

    /// <summary>The layer, 0 to 31, by which cameras choose what they draw.</summary>
    public int layer { get; set; }

    /// <summary>Place, parent and children.</summary>
    public Transform transform { get; }

    /// <summary>Whether the object stays when another scene is loaded. Only roots can.</summary>
    public bool survivesSceneChange { get; set; }

    /// <inheritdoc/>
    public bool isDestroyed { get; private set; }

    /// <summary>Its own switch. What is below an inactive parent is inactive all the same.</summary>
    public bool activeSelf => _activeSelf;

    /// <summary>Whether it and all above it are switched on.</summary>
    public bool isActive { get; private set; }

    /// <summary>The components in the order in which they were added.</summary>
    public IReadOnlyList<Component> components => _components;

    /// <summary>Names from the root down, for messages.</summary>
    public string path => transform.parent is { } parent ? parent.sceneObject.path + "/" + name : name;

    /// <summary>Switches the object on or off; doing it twice does nothing.</summary>
    public void setActive(bool active)
    {
        if (_activeSelf == active || isDestroyed)
            return;
        _activeSelf = active;
        updateActive(transform.parent?.sceneObject.isActive ?? true);
        World.current.treeChanged(transform.parent);
    }

    /// <summary>Adds a component.</summary>
    public T add<T>() where T : Component, new() => (T)add(new T());

    /// <summary>Adds a component of a type known at run time.</summary>
    public Component add(Type type) => add((Component)Activator.CreateInstance(type, true)!);

    /// <summary>The first component of the type or interface, or null.</summary>
    public T? get<T>() where T : class
    {
        foreach (var component in _components)
            if (component is T found)
                return found;
        return null;
    }

    /// <summary>The first component of the type, or null.</summary>
    public Component? get(Type type)
    {
        foreach (var component in _components)
            if (type.IsInstanceOfType(component))
                return component;
        return null;
    }

    /// <summary>The component of the type, added if it is missing.</summary>
    public T getOrAdd<T>() where T : Component, new() => get<T>() ?? add<T>();

    /// <summary>The first component of the type on this object or below, depth first.</summary>
    public T? getInChildren<T>(bool includeInactive = false) where T : class
    {
        if (!includeInactive && !isActive)
            return null;
        if (get<T>() is { } own)
            return own;
        for (var i = 0; i < transform.childCount; i++)
            if (transform.child(i).sceneObject.getInChildren<T>(includeInactive) is { } found)
                return found;
        return null;
    }

    /// <summary>All components of the type on this object and below, depth first.</summary>
    public List<T> getAllInChildren<T>(bool includeInactive = false) where T : class
    {
        var found = new List<T>();
        getAllInChildren(found, includeInactive);
        return found;
    }

    /// <summary>Adds all components of the type on this object and below to a list, depth first.</summary>
    public void getAllInChildren<T>(List<T> found, bool includeInactive = false) where T : class
    {
        if (!includeInactive && !isActive)
            return;
        foreach (var component in _components)
            if (component is T match)
                found.Add(match);
        for (var i = 0; i < transform.childCount; i++)
            transform.child(i).sceneObject.getAllInChildren(found, includeInactive);
    }

    /// <summary>The nearest component of the type on this object or above it.</summary>
    public T? getInParent<T>() where T : class
    {
        for (var at = transform; at != null; at = at.parent)
            if (at.sceneObject.get<T>() is { } found)
                return found;
        return null;
    }

    /// <summary>The direct child of that name, inactive ones too, or null. A path such as "Panel/Title" goes further down.</summary>
    public SceneObject? child(string childPath)
    {
        var at = this;
        foreach (var part in childPath.Split('/'))
        {
            SceneObject? next = null;
            for (var i = 0; i < at.transform.childCount && next == null; i++)
                if (at.transform.child(i).sceneObject.name == part)
                    next = at.transform.child(i).sceneObject;
            if (next == null)
                return null;
            at = next;
        }
        return at;
    }

    /// <summary>Puts the object and all below it on a layer.</summary>
    public void setLayerOfAll(int newLayer)
    {
        layer = newLayer;
        for (var i = 0; i < transform.childCount; i++)
            transform.child(i).sceneObject.setLayerOfAll(newLayer);
    }

    /// <summary>Ends the object and all below it: callbacks run and it leaves the scene before this returns.</summary>
    public void destroy()
    {
        if (isDestroyed)
            return;
        setActive(false);
        destroyTree();
        transform.detach();
        World.current.index.settle();
    }

    /// <summary>Ends the object after some game seconds; 0 ends it with the next frame.</summary>
    public void destroyAfter(float seconds) => World.current.delays.add(seconds, false, destroy);

    /// <summary>Makes a part of the scene of what was built apart from it.</summary>
    internal void enterScene()
    {
        var world = World.current;
        if (transform.parent == null)
        {
            world.rootsOf(transform).Remove(transform);
            leavePatterns();
            world.addRoot(transform);
        }
        updateActive(transform.parent?.sceneObject.isActive ?? true);
    }

    private void leavePatterns()
    {
        isTemplate = false;
        foreach (var component in _components)
            World.current.index.add(component);
        for (var i = 0; i < transform.childCount; i++)
            transform.child(i).sceneObject.leavePatterns();
    }

    internal Component add(Component component)
    {
        component.sceneObject = this;
        if (isDestroyed)
        {
            component.isDestroyed = true;
            return component;
        }
        _components.Add(component);
        if (!isTemplate)
            World.current.index.add(component);
        if (isActive)
            wake(component);
        return component;
    }

    internal void remove(Component component)
    {
        if (component.isDestroyed || !_components.Remove(component))
            return;
        Lifecycle.setRunning(component, false);
        end(component);
        World.current.index.settle();
    }

    internal void updateActive(bool parentActive)
    {
        var active = parentActive && _activeSelf && !isDestroyed && !isTemplate;
        if (active == isActive)
            return;
        isActive = active;
        if (active)
        {
            for (var i = 0; i < _components.Count && isActive; i++)
                wake(_components[i]);
        }
        else
        {
            for (var i = 0; i < _components.Count; i++)
            {
                Lifecycle.setRunning(_components[i], false);
                _components[i].stopAllRoutines();
            }
        }
        for (var i = 0; i < transform.childCount && isActive == active; i++)
            transform.child(i).sceneObject.updateActive(active);
    }

    private static void wake(Component component)
    {
        Lifecycle.create(component);
        if (component.enabled && component.sceneObject.isActive)
            Lifecycle.setRunning(component, true);
    }

    private void destroyTree()
    {
        for (var i = transform.childCount - 1; i >= 0; i--)
            transform.child(i).sceneObject.destroyTree();
        isDestroyed = true;
        foreach (var component in _components.ToArray())
            end(component);
        _components.Clear();
    }

    private static void end(Component component)
    {
        if (component._isCreated)
            Lifecycle.guard(component, static c => c.onDestroyed());
        component.endLifetime();
        if (!component.sceneObject.isTemplate)
            World.current.index.remove(component);
    }
}
