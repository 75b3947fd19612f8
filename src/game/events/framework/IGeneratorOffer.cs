namespace Velmora.Game.Events.Framework;

/// <summary>The way from the popups about animation credits to the generator that makes them. Without it they offer none.</summary>
public interface IGeneratorOffer
{
    /// <summary>Whether the generator is unlocked and the player has none.</summary>
    bool isGeneratorReady { get; }

    void show();
}
