namespace Velmora.Game.Ui.Binding.Visibility;

/// <summary>What is shown for a value of an enumeration.</summary>
public sealed class EnumObject
{
    [Field] public int enumValue;
    [Field] public SceneObject? view;
}
