using Velmora.Game.Rooms.Screens.Hud;

namespace Velmora.Game.Rooms.Screens.Story.Actions;

/// <summary>Moves a canvas in the drawing order, for instance over the dialogue.</summary>
public sealed class SetLayerAndSortingOrderToCanvasAction : InstantAction
{
    [Field] private CanvasName _canvas;
    [Field] private int _sortOrder;
    [Field] private string _sortLayer = "";

    protected override void act() => RoomScreens.sceneUI?.setCanvasLayerAndSortOrder(_canvas, _sortOrder, _sortLayer);
}
