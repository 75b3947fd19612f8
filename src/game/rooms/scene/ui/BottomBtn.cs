namespace Velmora.Game.Rooms.Scene.Ui;

/// <summary>A button at the bottom of the room, which can take its whole bar with it.</summary>
public class BottomBtn : RoomUIElement
{
    public BottomBtnsController? Controller
    {
        get => field ??= sceneObject.getInParent<BottomBtnsController>();
        set;
    }

    protected void showParent() => Controller?.show(this);

    protected void hideParent() => Controller?.hide(this);

    protected void introduceParent() => Controller?.introduce(this);
}
