namespace Velmora.Game.Level;

/// <summary>One goal in a popup around a level.</summary>
public sealed class StartLevelTarget : Component
{
    [Field] private Image _targetImage = null!;
    [Field] private Label _targetName = null!;
    [Field] private Label _targetCount = null!;
    [Field] private Image _checkMark = null!;

    public void initialize(string name, string count, Sprite? view, bool isCompleted)
    {
        _targetName.text = name;
        _targetImage.sprite = view;
        _targetImage.preserveAspect = true;
        _checkMark.enabled = isCompleted;
        _targetCount.enabled = !isCompleted;
        _targetCount.text = count;
    }
}
