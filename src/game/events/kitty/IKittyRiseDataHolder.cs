namespace Velmora.Game.Events.Kitty;

/// <summary>Holds the state of the climb.</summary>
public interface IKittyRiseDataHolder
{
    delegate void KittyRiseDataDelegate(KittyRiseData kittyRiseData);

    /// <summary>Raised with every state that is set, also with the same again.</summary>
    event KittyRiseDataDelegate onDataChanged;

    KittyRiseData getData();
}
