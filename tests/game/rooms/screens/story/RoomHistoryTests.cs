using System.Xml.Serialization;
using Velmora.Spare.Rooms;
using Xunit;

namespace Velmora.Tests.Game.Rooms.Screens.Story;

public class RoomHistoryTests
{
    [Fact]
    public void aHistoryIsReadFromItsDocument()
    {
        var history = read<RoomHistory>("""
            <RoomHistory>
              <Background>porch</Background>
              <SceneItems><Item name="swing" assetPath="Rooms/swing"><position><x>1.5</x><y>-2</y></position><order>3</order></Item></SceneItems>
              <HistoryEpisodes>
                <Episode index="2" name="Rain">
                  <ScenePets><Pet assetPath="Pets/cat"/></ScenePets>
                  <HistoryItems><SceneAction index="1" action="MOVE"><petIndex>4</petIndex><movePoint><x>7</x><y>0</y></movePoint></SceneAction></HistoryItems>
                </Episode>
              </HistoryEpisodes>
            </RoomHistory>
            """);
        var (item, episode) = (history.SceneItems.Single(), history.HistoryEpisodes.Single());
        Assert.Equal(("porch", "swing", "Rooms/swing", 1.5f, 3),
            (history.Background, item.name, item.itemPrefabPath, item.position.x, item.order));
        Assert.Equal((2, "Rain", "Pets/cat"), (episode.index, episode.name, episode.ScenePets.Single().petPrefabPath));
        Assert.Equal((PetActionEnum.MOVE, 4, 7f),
            (episode.HistoryItems.Single().action, episode.HistoryItems.Single().petIndex, episode.HistoryItems.Single().movePoint.x));

        var rooms = read<HistoryEntity>("""<Rooms><totalEpisodesCount>9</totalEpisodesCount><Rooms><Room index="1"><name>Porch</name><episodesCount>5</episodesCount></Room></Rooms></Rooms>""");
        Assert.Equal((9, 1, "Porch", 5), (rooms.totalEpisodesCount, rooms.rooms.Single().index, rooms.rooms.Single().name,
            rooms.rooms.Single().episodesCount));
    }

    private static T read<T>(string document) => (T)new XmlSerializer(typeof(T)).Deserialize(new StringReader(document))!;
}
