/*
 * Builds the rooms into the given folder once their sources show no problem, and only then notes
 * their versions; exits with 2 or 1 otherwise.
 */
using Velmora.Engine;
using Velmora.Rooms;

if (args.Length != 1)
{
    Console.Error.WriteLine("Usage: Velmora.Rooms OUTPUT   makes all that the game loads of its rooms from their sources");
    return 2;
}

var sources = new RoomSources(AssetFolder.find());
foreach (var problem in sources.problems)
    Console.WriteLine($"{problem.file} : error ROOM: {problem.text}");
if (sources.problems.Count > 0)
    return 1;
new RoomBuild(sources, args[0]).run();
sources.versions.note(sources.rooms);
return 0;
