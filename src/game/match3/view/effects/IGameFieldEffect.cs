namespace Velmora.Game.Match3.View.Effects;

/// <summary>An effect that tells when it has done its work.</summary>
public interface IGameFieldEffect
{
    /// <summary>Add to it after the start; it is emptied when the effect is over.</summary>
    Action? onComplete { get; set; }
}
