namespace Velmora.Game.Core.Ui;

/// <summary>Steps through a list of texts with two buttons.</summary>
public sealed class UITextSelector : Component
{
    [Field] private Button? _next;
    [Field] private Button? _prev;

    /// <summary>Stand in for buttons that lead nowhere.</summary>
    [Field] private SceneObject? _nextInactive;
    [Field] private SceneObject? _prevInactive;

    [Field] private Label? _text;
    [Field] private StringsProviderSO? _stringsProviderSO;

    private int _currentIndex;

    private event Action<string>? _stringChangeEvent;

    private IReadOnlyList<string> values => _stringsProviderSO?.strings ?? [];

    public string getCurrentValue() => values[_currentIndex];

    /// <summary>Shows a text of the list without telling the listeners; one that isn't in it changes nothing.</summary>
    public void setCurrentValue(string text)
    {
        var index = values.ToList().IndexOf(text);
        if (index < 0)
            return;
        _currentIndex = index;
        show();
    }

    public void addListener(Action<string> listener) => _stringChangeEvent += listener;

    public void removeListener(Action<string> listener) => _stringChangeEvent -= listener;

    protected override void onCreated()
    {
        _next?.click.add(onNextClick);
        _prev?.click.add(onPrevClick);
        showButtons();
    }

    private void onNextClick() => step(1);

    private void onPrevClick() => step(-1);

    private void step(int by)
    {
        _currentIndex = Math.Clamp(_currentIndex + by, 0, Math.Max(values.Count - 1, 0));
        show();
        _stringChangeEvent?.Invoke(getCurrentValue());
    }

    private void show()
    {
        showButtons();
        if (_text != null)
            _text.text = getCurrentValue();
    }

    private void showButtons()
    {
        setEnabled(_next, _nextInactive, _currentIndex < values.Count - 1);
        setEnabled(_prev, _prevInactive, _currentIndex > 0);
    }

    private static void setEnabled(Button? button, SceneObject? inactive, bool isEnabled)
    {
        button?.sceneObject.setActive(isEnabled);
        inactive?.setActive(!isEnabled);
    }
}
