using Velmora.Game.App.Session;
using Velmora.Game.Rooms.Scene.Data;
using Velmora.Game.Tracking;

namespace Velmora.Game.Rooms.Scene;

/// <summary>The moments of a room that analytics take note of. A point is registered under the interface of its moment.</summary>
public static class RoomTriggerPoints
{
    public interface IBoxOpened
    {
        void onBoxOpened(RoomItemConfig? itemConfig);
    }

    public interface IItemCustomized
    {
        void onItemCustomized();
    }

    public interface IBlueprintClosed
    {
        void onBlueprintClosed();
    }

    public interface IPlayerNameSet
    {
        void onSetPlayerName();
    }

    public interface IRoomComplete
    {
        void onRoomComplete();
    }

    internal static T? point<T>() where T : class =>
        GameSession.getServiceLocator().hasService<ITriggerPointsHolder>() ? RoomServices.get<ITriggerPointsHolder>().get<T>() : null;
}
