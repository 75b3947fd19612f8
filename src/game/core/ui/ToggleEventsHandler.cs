namespace Velmora.Game.Core.Ui;

/// <summary>Tells switching on and switching off apart, so that a scene can wire each.</summary>
public sealed class ToggleEventsHandler : Component
{
    [Field] public SceneEvent onToggleOn { get; } = new();

    [Field] public SceneEvent onToggleOff { get; } = new();

    protected override void onCreated() => get<Toggle>()?.changed.add(isOn => (isOn ? onToggleOn : onToggleOff).invoke());
}
