using Velmora.Engine;
using Velmora.Game.Account.Progress;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Configs;
using Velmora.Game.Rooms.Scene;
using Velmora.Game.Rooms.Scene.Data;
using Velmora.Tests.Desktop;
using Xunit;

namespace Velmora.Tests.Game.Rooms.Scene.Data;

public sealed class RoomsProgressionTests
{
    [Fact]
    public void roomsFollowTheirOwnKindAndWaitForTheOneInProgress() => RoomGame.play(null, _ =>
    {
        var services = GameSession.getServiceLocator();
        var (progression, manager) = (services.getService<IRoomsProgression>(), services.getService<IRoomManager>());
        var rooms = services.getService<IConfigProvider>().getConfig<RoomsConfig>();
        rooms.getRoom(3)!.roomType = RoomType.FANTASY;
        foreach (var (current, next) in new[] { (1, 2), (2, 4), (3, 6), (5, 6), (6, 0), (999, 2) })
        {
            manager.setCurrentRoomId(current);
            Assert.Equal(next, progression.getNextRoomId());
        }
        Assert.Equal((1, 6), (manager.currentRoomId, manager.previousRoomId));

        var saves = services.getService<IPlayerPersistenceManager>().player.rooms;
        saves.getRoomSaveByRoomId(4).inProgress = true;
        var living = saves.getRoomSaveByRoomId(2);
        (living.isFullyOpen, living.openItems!["box_1"]) = (true, 0);
        Assert.Equal([RoomProgressionStatus.InProgress, RoomProgressionStatus.Locked, RoomProgressionStatus.Open],
            new[] { 2, 3, 4 }.Select(progression.getProgressionStatus));
        for (var i = 0; i < services.getService<IRoomsMetadataProvider>().getMaxAnimatedItemsCount(2); i++)
            living.addBoughtItem("asset_" + i, 5, 3);
        Assert.Equal(RoomProgressionStatus.Complete, progression.getProgressionStatus(2));
        return Task.CompletedTask;
    });

    [Fact]
    public void aLaterRoomIsOfferedOnceEnoughAreFinished() => RoomGame.play(null, _ =>
    {
        var services = GameSession.getServiceLocator();
        services.getService<IConfigProvider>().getConfig<RoomsConfig>().getRoom(4)!.opensAfter = 2;
        var (rooms, progression) = (services.getService<IRoomsMetadataProvider>(), services.getService<IRoomsProgression>());
        services.getService<IRoomManager>().setCurrentRoomId(3);
        Assert.Equal(5, progression.getNextRoomId());
        var saves = services.getService<IPlayerPersistenceManager>().player.rooms;

        saves.getRoomSaveByRoomId(1).isFullyOpen = true;
        Assert.Equal([2, 3, 5], rooms.getRoomIds().Take(3));
        Assert.Equal(4, progression.getNextRoomId());

        saves.getRoomSaveByRoomId(5).isFullyOpen = true;
        Assert.Equal([2, 3, 4, 5], rooms.getRoomIds().Take(4));
        return Task.CompletedTask;
    });

    [Theory]
    [InlineData(1600, 1000, false), InlineData(1920, 1080, true)]
    public void theLobbyShowsTheRoomInTheShapeOfTheWindow(int width, int height, bool isWide) => RoomGame.play(null, _ =>
    {
        Screen.resize(width, height);
        var services = GameSession.getServiceLocator();
        services.getService<IRoomManager>().setCurrentRoomId(2);
        var living = services.getService<IConfigProvider>().getConfig<RoomsConfig>().getRoom(2)!;
        Assert.NotEqual(living.previewImg1, living.previewImg2);
        Assert.Equal((isWide ? living.previewImg1 : living.previewImg2, "roomID_2"),
            services.getService<ILobbyImageProvider>().getCurrentRoomBackgroundLink());
        return Task.CompletedTask;
    });
}
