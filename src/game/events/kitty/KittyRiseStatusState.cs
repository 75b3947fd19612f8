namespace Velmora.Game.Events.Kitty;

/// <summary>The faces of the climb's popup.</summary>
public enum KittyRiseStatusState
{
    Default = 0,
    TimeIsOver = 1,
    CompleteEvent = 2,
}
