namespace Velmora.Engine;

/// <summary>Shows one of several choices and opens a list of all.</summary>
public sealed class Dropdown : Control, IPointerClick
{
    private readonly List<SceneObject> _rows = [];
    private int _value;
    private List<string> _options = [];

    /// <summary>The texts of the choices.</summary>
    [Field]
    public List<string> options
    {
        get => _options;
        set
        {
            _options = value;
            showCaption();
        }
    }

    /// <summary>The number of the choice, from 0. Raises <see cref="changed"/> only when it differs.</summary>
    [Field] public int value { get => _value; set => choose(value, true); }

    /// <summary>Shows the choice.</summary>
    [Field] public Label? caption { get; set; }

    /// <summary>What opens.</summary>
    [Field] public SceneObject? list { get; set; }

    /// <summary>The pattern of a row, somewhere in the list and switched off; it has a button, and a label on it or below.</summary>
    [Field] public SceneObject? row { get; set; }

    /// <summary>Raised with the number of the new choice.</summary>
    [Field] public SceneEvent<int> changed { get; } = new();

    /// <summary>Whether the list is open.</summary>
    public bool isOpen => _rows.Count > 0;

    /// <summary>Chooses without telling anybody.</summary>
    public void setQuietly(int choice) => choose(choice, false);

    /// <inheritdoc/>
    public void onPointerClick(PointerEvent pointer)
    {
        if (isOpen)
            close();
        else if (isUsable)
            open();
    }

    /// <summary>Opens the list.</summary>
    public void open()
    {
        if (isOpen || list == null || row == null)
            return;
        for (var i = 0; i < _options.Count; i++)
        {
            var choice = i;
            var made = row.copy(row.transform.parent);
            if (made.getInChildren<Label>(true) is { } label)
                label.text = _options[i];
            if (made.getInChildren<Toggle>(true) is { } mark)
                mark.isOn = i == _value;
            made.getInChildren<Button>(true)?.click.add(() =>
            {
                close();
                value = choice;
            });
            made.setActive(true);
            _rows.Add(made);
        }
        list.setActive(true);
        Fingers.current.onDown += closeOutside;
    }

    /// <summary>Closes the list.</summary>
    public void close()
    {
        if (!isOpen)
            return;
        Fingers.current.onDown -= closeOutside;
        foreach (var made in _rows)
            made.destroy();
        _rows.Clear();
        list?.setActive(false);
    }

    /// <inheritdoc/>
    protected internal override void onEnabled()
    {
        base.onEnabled();
        showCaption();
    }

    /// <inheritdoc/>
    protected internal override void onDisabled()
    {
        base.onDisabled();
        close();
    }

    private void closeOutside(Finger finger)
    {
        if (sceneObject.getInParent<Canvas>()?.camera is { } camera
            && !camera.isInside(transform, finger.position) && !camera.isInside(list!.transform, finger.position))
            close();
    }

    private void choose(int choice, bool tells)
    {
        if (choice == _value)
            return;
        _value = choice;
        showCaption();
        if (tells && isLive)
            changed.invoke(choice);
    }

    private void showCaption()
    {
        if (caption != null && _value >= 0 && _value < _options.Count)
            caption.text = _options[_value];
    }
}
