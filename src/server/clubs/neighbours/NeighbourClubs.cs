/*
 * Fills an empty town with clubs whose members are neighbours. foundOnce stops if such clubs are
 * there already; otherwise it walks through the table in CLUBS, and for each line draws an age and
 * a size, founds the club through the Clubhouse and seats its members. One Chance and one counter
 * of neighbours run through the whole walk, so what a club gets depends on the lines before it.
 * Times are counted back from the present, so the clubs look weeks old from the start.
 */
using Velmora.Game.Core.Time;
using Velmora.Server.Neighbours;

namespace Velmora.Server.Clubs.Neighbours;

/// <summary>The town's own sixty clubs. They are the same on every server, and there before any player's.</summary>
public static class NeighbourClubs
{
    /// <summary>
    /// A fixed seed makes the draws for ages, sizes and joining times come out alike wherever
    /// maxMembers is the same. Another seed would change them only where the clubs are yet to be
    /// founded.
    /// </summary>
    private const ulong SEED = 60;
    private const int DAY = TimeUtils.SECONDS_IN_A_DAY;

    /// <summary>Name, badge, level asked for, place and description.</summary>
    private const string CLUBS = """
        Teapot Society|11|1|Kettle Lane|We play over breakfast. Help when you can, and mind the saucers.
        Velvet Paws|2|1|The warm windowsill|Run by cats. People are tolerated if they bring lives.
        Tulip Lane|5|1|Tulip Lane|Everything grows here, even patience. Newcomers get the sunny bed.
        Night Owls|7|1|Under the eaves|One more level, then bed. We have been saying so since spring.
        Sofa Explorers|12|1|Between the cushions|We go far and never get up. Three coins found so far.
        Lamp Lighters|13|1|Old Town|There is always a light on here for whoever is out of lives.
        Harbour House|18|1|The Quay|Calm waters, strong tea and a gull who thinks he is chairman.
        The Crumpet Club|6|1|Baker's Row|Full of holes, and all the better for it. Butter provided.
        Second Helpings|1|1|The long table|Ask for lives as often as you like. We always make too many.
        Porch Swingers|0|1|Any porch|Back and forth, back and forth. Progress is overrated.
        Attic Stargazers|3|1|Top floor|We count stars, levels and the buckets under the roof.
        The Odd Socks|16|1|Behind the dryer|None of us match, which is awkward in this game.
        Jam Tomorrow|1|1|The Pantry|Big plans, sticky fingers. The hard level can wait a day.
        Rainy Day Club|17|1|Indoors|The worse the weather, the better we play.
        Key Under the Mat|10|1|Next door|Let yourself in. The kettle is on the left.
        Fern and Friends|8|1|The Conservatory|Fern is a real fern. She has never missed a meeting.
        Wobbly Table|12|1|The Corner Café|Three good legs and a folded napkin. We hold each other up.
        Kitchen Choir|14|1|By the sink|We sing when we win, and louder when we don't.
        Pine Needles|19|1|Upper Woods|A knitting circle with a view. Drop a stitch, send a life.
        Early Biscuits|6|1|Market Square|Up with the baker. Five levels before the first tray is cool.
        The Loose Buttons|4|1|The sewing box|Hanging on by a thread, and cheerful about it.
        Butterfly Hedge|16|1|Meadow End|We flit in, play a level and flit off again.
        Puddle Jumpers|17|1|Mill Road|Straight into the hard levels, with both feet.
        Slippers On|0|1|The hearth rug|Shoes and worries stay at the door.
        Marmalade Cats|2|1|Orchard Wall|Slow mornings, quick levels, fur on everything.
        The Good China|15|1|The top shelf|Life is too short to keep your boosters for best.
        Thunder and Scones|9|1|Windy Hill|Loud on the board, gentle at teatime.
        Wallpaper Watchers|5|1|The Hallway|We have opinions about stripes. Come and hear them.
        Last Move Heroes|9|1|The edge of the seat|Why win early? Nerves of steel and cups of cocoa.
        Borrowed Ladders|10|1|Over the fence|We lend anything. Someone still has the big ladder.
        Moonlit Gardeners|7|1|The Allotments|We weed by night so that the snails feel watched.
        The Comfy Chairs|12|1|The Reading Room|Each of us has a favourite. No, not that one.
        Paper Boats|18|1|Duck Pond|We sink now and then, fold a new one and sail on.
        Royal Doormats|4|1|The front step|Everyone is welcome. It says so on us.
        Honey Spoons|6|1|Clover Field|Sweet, slow and hard to get rid of.
        Hummingbirds|14|1|Bandstand Green|We have forgotten the words, but never a friend.
        Lost and Found|10|1|The Station|Lost a life? It has probably been handed in here.
        Sunday Painters|5|1|Riverside|Five colours are plenty if you put them in a row.
        Warm Radiators|1|1|Under the window|We knock a bit in the morning, and then we are lovely.
        Acorn Savers|19|1|The Old Oak|We put boosters by for winter and forget where.
        The Tall Candles|13|1|Chapel Street|Steady light for long evenings. No draughts, please.
        Gingham Gang|3|1|Picnic Hill|We have been thinking in squares since before it was a game.
        Bubble Bath Brigade|17|1|Upstairs, second left|We do our best thinking with wrinkly toes.
        Window Box Farmers|8|1|Third floor|This year's harvest: four radishes and great pride.
        Quiet Please|7|1|The Library|We cheer in whispers and help without a fuss.
        Bicycle Bells|14|1|Towpath|Downhill wherever possible. Ring if you need a push.
        Patchwork Pals|16|1|The Village Hall|No two alike, and warm all together.
        Chimney Swifts|9|1|The Rooftops|Quick players with a little soot on them.
        Rocking Horses|12|1|The Nursery|Full gallop all day, and still home for tea.
        Spare Room|0|1|End of the landing|The bed is made. Stay as long as you like.
        Pocket Pebbles|15|1|Shingle Beach|We collect small wins and keep every one.
        The Other Teapot|11|1|Across the road|There was a disagreement about the milk. We are very happy here.
        Brass Doorknobs|4|30|High Street|Well polished by many hands. We know a turn or two.
        Clockwork Mice|10|30|Behind the skirting|Wind us up and watch the levels fall.
        Lighthouse Keepers|13|30|North Point|Two hundred steps a day. Hard levels don't frighten us.
        Orchid Whisperers|5|50|The Glasshouse|Difficult things bloom for us, given time and a kind word.
        Grand Pianos|14|50|The Assembly Rooms|Hard to move, a joy to play with.
        Crystal Chandeliers|15|50|The Manor|We sparkle, and we take turns with the dusting.
        Master Thatchers|19|100|Reed Marsh|Row upon row upon row. It is all we have ever done.
        Golden Armchairs|4|100|The best room|We have seen every level twice and still gasp at a rainbow.
        """;

    /// <summary>
    /// Has to be given a Clubhouse whose clock and configuration are the ones in force, since its
    /// now dates the clubs and its maxMembers limits their size.
    /// </summary>
    public static void foundOnce(CommandRequest request, Clubhouse clubhouse)
    {
        // One club with this mark is enough to skip everything, so the call can be repeated
        // without doubling the town. It also means that a line added to or altered in CLUBS
        // doesn't reach a database that has these clubs.
        if (request.database.find("SELECT 1 AS found FROM club WHERE is_of_neighbours LIMIT 1") != null)
            return;
        // The counter is never set back between clubs, so no index is used twice and no neighbour
        // is put in two clubs. With 60 clubs of at most 28 members, it can use up to 1,680 of
        // them.
        var (chance, next) = (new Chance(SEED), 0);
        // Trimming takes off the carriage return that a line keeps if the source is saved with
        // Windows line ends. Each line needs all five parts, and a further bar inside a
        // description would cut the text short there.
        foreach (var line in CLUBS.Split('\n', StringSplitOptions.TrimEntries).Select(static line => line.Split('|')))
        {
            // The table has the place before the description, but the profile takes the
            // description second and the place last, hence 4 before 3. Brass Doorknobs, for
            // example, gets badge 4 and asks for level 30.
            var profile = new ClubProfile(line[0], line[4], int.Parse(line[1]), true, int.Parse(line[2]), line[3]);
            // At least 14 days back, which is longer than the 10 days within which members join
            // below. Even the last of them has then been in for 4 days, and no joining time lies
            // in the future.
            var founded = clubhouse.now - chance.range(14, 42) * DAY;
            var id = clubhouse.found(profile, Neighbourhood.get(next++).id, founded);
            // The founder has a seat already, so the loop stops at 1: a draw of 20 seats 19 more,
            // 20 in all. The cap keeps two places free for players; with maxMembers at 20, a draw
            // of 25 becomes 18. Each seat takes one more draw for its joining time, so a different
            // cap also shifts the draws of the clubs that follow.
            for (var seats = Math.Min(chance.range(12, 28), clubhouse.config.maxMembers - 2); seats > 1; seats--)
                clubhouse.seat(id, Neighbourhood.get(next++).id, founded + chance.range(1, 10 * DAY));
        }
    }
}
