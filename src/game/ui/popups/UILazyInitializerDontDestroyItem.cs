namespace Velmora.Game.Ui.Popups;

/// <summary>An object that is made once and outlives its scene.</summary>
public sealed class UILazyInitializerDontDestroyItem
{
    [Field] public string pathInResources = "";
}
