namespace Velmora.Game.Ui.Popups;

/// <summary>A popup that is made when it is first needed.</summary>
public sealed class UILazyInitializerPasteFromResourcesItem
{
    /// <summary>The popup's class.</summary>
    [Field] public string itemName = "";

    [Field] public string pathInResources = "";

    /// <summary>Marks the place among the popups; without one it comes last.</summary>
    [Field] public SceneObject? container;

    public bool inited;
}
