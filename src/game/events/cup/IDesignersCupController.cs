namespace Velmora.Game.Events.Cup;

/// <summary>Leads the player through a cup. Each operation ends when its popups have closed.</summary>
public interface IDesignersCupController
{
    Task performIntroFlow();

    bool isIntroShown();

    Task performRewardCollectionFlow();

    Task performLoseFlow();

    /// <summary>Ends the cup without showing anything.</summary>
    Task performAutocompleteFlow();
}
