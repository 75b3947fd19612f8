namespace Velmora.Game.Events.Conflicts;

/// <summary>The popup of the settings, which waits for nothing.</summary>
public sealed class SettingsFlow : EventFlow
{
    public override void enqueueFlow(Action readyToStart) => readyToStart();
}
