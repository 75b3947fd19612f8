namespace Velmora.Game.Level.Tutorial.Map;

/// <summary>Starts lessons when their time has come.</summary>
public interface ITutorialRunner
{
    bool allConditionsToRunCompleted { get; }
}
