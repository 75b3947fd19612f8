namespace Velmora.Game.Startup;

/// <summary>Stands in the registry for the contexts that live as long as the game.</summary>
public interface IGlobalContextInitializer;
