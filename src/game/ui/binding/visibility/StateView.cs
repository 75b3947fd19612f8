namespace Velmora.Game.Ui.Binding.Visibility;

/// <summary>What is shown in a state.</summary>
public sealed class StateView
{
    [Field] public int state;
    [Field] public SceneObject? view;
}
