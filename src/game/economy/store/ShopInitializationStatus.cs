namespace Velmora.Game.Economy.Store;

/// <summary>How far the store has come.</summary>
public enum ShopInitializationStatus
{
    NotStarted = 0,
    Failed = 1,
    Success = 2,
    Initializing = 3,
}
