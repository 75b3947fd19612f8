using Velmora.Game.App.Session;
using Velmora.Game.Net.Api;
using Velmora.Game.Rooms.Scene.Cameras;
using Velmora.Game.Rooms.Scene.Items;
using Velmora.Game.Rooms.Screens.Variants;

namespace Velmora.Game.Rooms.Scene.Ui.Flows;

/// <summary>One visit of the chooser, from the camera's move to the player's choice.</summary>
internal static class VariantChoice
{
    /// <summary>Ends when the furniture shows the variant that it keeps; the chooser is still closing then.</summary>
    /// <param name="isNew">Whether the furniture has just come out of its box.</param>
    public static Task offer(IRoomItem item, CameraActions camera, Action<int> selectVariant, bool isNew = false)
    {
        if (item is not (AssetItem_Variable or AssetItem_LinkedVariative)
            || RoomServices.popups.getPopup<RoomItemVariantsPopup>(true) is not { } popup)
            return Task.CompletedTask;
        var (chosen, before) = (new TaskCompletionSource(), item.getSelectedVariant());
        prepare((AssetItem)item).forget();
        popup.onVariantSelected += selectVariant;
        popup.onVariantApplied += keep;
        camera.ensureMoveEnded(() => show(popup, item, isNew));
        return chosen.Task;

        void keep(int variant)
        {
            popup.onVariantSelected -= selectVariant;
            popup.onVariantApplied -= keep;
            if (variant != item.getSelectedVariant())
                selectVariant(variant);
            // Told later, it would take the player out of the room who has gone on with it on another computer.
            if (item.getSelectedVariant() != before)
                GameSession.service<IClientServerAPI>().startUpdateDataFlow(false, static _ => { });
            chosen.SetResult();
        }
    }

    /// <summary>Reads the pictures of a piece of furniture, and those of the chooser if it comes in variants.</summary>
    public static Task prepare(AssetItem item) => Task.WhenAll(item.prepareVariants(Math.Max(1, item.config.nextItems.Count)),
        item.config.isVariative() && RoomServices.popups.getPopup<RoomItemVariantsPopup>(true) is { } popup
            ? Pictures.bring(popup.sceneObject)
            : Task.CompletedTask);

    private static void show(RoomItemVariantsPopup popup, IRoomItem item, bool isNew)
    {
        RoomServices.popups.showPopup<RoomItemVariantsPopup>();
        popup.setFirstChoice(isNew);
        popup.setPosition(item.config.isVariantPopupAtop ? RoomItemVariantsPopup.Position.Upper : RoomItemVariantsPopup.Position.Bottom);
        if (item is AssetItem_LinkedVariative linked)
            popup.setup(new AssetItem_Linkedvariable_Data(linked), RoomServices.areAnimationsOnSale);
        else
            popup.setup(new AssetItem_Variable_Data((AssetItem_Variable)item), RoomServices.areAnimationsOnSale);
    }
}
