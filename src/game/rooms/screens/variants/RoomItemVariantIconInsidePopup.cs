using Velmora.Game.Rooms.Scene.Items;
using Velmora.Game.Rooms.Scene.Ui.Images;

namespace Velmora.Game.Rooms.Screens.Variants;

/// <summary>One variant in the chooser. Its first child gets the picture.</summary>
public sealed class RoomItemVariantIconInsidePopup : Component
{
    private readonly InsideVariantsPopup_ImagesCreator _imagesCreator = new();

    [Field] private Sprite? _activeFrame;
    [Field] private Sprite? _inActiveFrame;
    [Field] private SceneObject _chosenMark = null!;
    [Field] private SceneObject _lockGo = null!;
    [Field] private SceneObject _animatedItemIcon = null!;
    [Field] private Label _price = null!;

    private int _index;

    public event Action<int>? clickedClb;

    public bool isAnimated => _animatedItemIcon.activeSelf;

    public bool isLocked => _lockGo.activeSelf;

    public void setup(RoomItem_SpriteData[] spriteData, int index, Action<int> callback, Sprite? customIcon)
    {
        _index = index;
        clickedClb += callback;
        var container = transform.child(0);
        if (customIcon != null)
            BaseImagesCreator.addImageToContainer(container, customIcon);
        else if (spriteData is [var only])
            _imagesCreator.createImage(only, container);
        else
            _imagesCreator.createImage(spriteData, container);
    }

    public void setSelected(bool selected)
    {
        get<Image>()!.sprite = selected ? _activeFrame : _inActiveFrame;
        _chosenMark.setActive(selected);
    }

    public void setAnimatedIconActive(bool isActive) => _animatedItemIcon.setActive(isActive);

    public void setLockedState(bool isLocked) => _lockGo.setActive(isLocked);

    public void setPrice(int price) => _price.text = price.ToString();

    public void unSubscribe() => clickedClb = null;

    public void clicked() => clickedClb?.Invoke(_index);
}
