using System.Numerics;

namespace Velmora.Game.Rooms.Screens.Story.Actions;

/// <summary>Adds pictures to the strip over the dialogue.</summary>
public sealed class StoryImagesAppearAction : InstantAction
{
    [Field] private List<Sprite> _imagesToShow = [];

    public override IEnumerable<Sprite?> pictures => _imagesToShow;

    protected override void act()
    {
        var popup = StoryDialogPopup.open();
        var height = popup.scrollContent.rect.height;
        foreach (var sprite in _imagesToShow)
        {
            var image = new SceneObject(sprite.name, popup.scrollContent).add<Image>();
            (image.sprite, image.preserveAspect) = (sprite, true);
            image.transform.sizeDelta = new Vector2(height * sprite.width / sprite.height, height);
            image.sceneObject.add<LayoutElement>().preferredHeight = height;
        }
        popup.scrollObject.setActive(true);
    }
}
