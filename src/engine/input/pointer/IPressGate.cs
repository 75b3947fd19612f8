namespace Velmora.Engine;

/// <summary>
/// A component that keeps presses from everything on and below its object while it is shut; they don't go through to what
/// lies behind either. Below a gate a swipe is never a click.
/// </summary>
public interface IPressGate
{
    /// <summary>Whether presses reach what lies below now.</summary>
    bool letsPressesIn { get; }
}
