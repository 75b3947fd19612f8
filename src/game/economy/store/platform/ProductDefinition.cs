namespace Velmora.Game.Economy.Store.Platform;

/// <summary>A product by the game's name for it and by the store's. Every product is used up when it is bought.</summary>
public sealed record ProductDefinition(string id, string storeSpecificId);
