using Velmora.Game.Core.Constants;
using Velmora.Game.Rooms.Scene.Cameras;
using Velmora.Game.Rooms.Scene.Data;
using Velmora.Game.Rooms.Screens;

namespace Velmora.Game.Rooms.Scene.Ui.Flows;

/// <summary>Lets the player choose the look of furniture that has just come out of its box, once nobody is talking.</summary>
public sealed class VariativeItemOpenFlow(
    RoomItemConfig config, IRoomDataManager roomDataManager, Action<int> selectVariant, CameraActions camera) : IRoomItemOpenFlow
{
    public async Task start()
    {
        RoomStory.broadcast(ApplicationConstants.STORY_VARIATIVE_POPUP_IS_ABOUT_TO_OPEN);
        if (RoomUIManager.isInDialogs() && RoomUIManager.instance is { } ui)
        {
            ui.abilityToShowUI = false;
            await Delay.until(static () => !RoomUIManager.isInDialogs());
            ui.abilityToShowUI = true;
        }
        if (exists(camera) && roomDataManager.getItem(config.id) is { } item)
            await VariantChoice.offer(item, camera, selectVariant, isNew: true);
    }
}
