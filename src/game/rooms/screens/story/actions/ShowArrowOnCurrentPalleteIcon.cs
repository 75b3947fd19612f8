namespace Velmora.Game.Rooms.Screens.Story.Actions;

/// <summary>Points at the palette over a piece of furniture.</summary>
public sealed class ShowArrowOnCurrentPalleteIcon : InstantAction, INamesContent
{
    [Field] private string _paletteAssetName = "";

    public IEnumerable<string> things => [_paletteAssetName];

    protected override void act() => RoomScreens.roomUI!.showArrowForConcretePalette(StoryThings.idOf(_paletteAssetName));
}
