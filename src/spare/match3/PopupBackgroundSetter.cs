namespace Velmora.Spare.Match3;

/// <summary>Gives a popup the picture that lies behind the level. No template has it today.</summary>
public sealed class PopupBackgroundSetter : Component
{
    [Field] private Image _gameSceneBackground = null!;
    [Field] private Image _pupupBackground = null!;

    protected override void onEnabled() => _pupupBackground.sprite = _gameSceneBackground.sprite;
}
