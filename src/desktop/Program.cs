using Velmora.Desktop;
using Velmora.Game.Startup;

GameWindow.getReady();
// A developer can look at one scene without the game around it: --scene Scenes/Tests/Level
var scene = valueOf("--scene");
var rehearsal = new Rehearsal();
if (scene == null)
    rehearsal.readAhead();
// Or have the start measured, with saves in a folder of its own: --timing out/timing
var timingFolder = valueOf("--timing");
var timing = timingFolder == null ? null : new StartTiming(args.ElementAtOrDefault(2));
// Or the wildest cascade: --cascade out/cascade
var cascadeFolder = valueOf("--cascade");
var cascade = cascadeFolder == null ? null : new CascadeTiming();
// Or the opening of boxes and choosers, also of one room: --furnish out/furnish 7
var furnishFolder = valueOf("--furnish");
var furnish = furnishFolder == null ? null : new FurnishTiming(args.ElementAtOrDefault(2));
// Or watch a new player get into their first level: --first-level out/first
var firstFolder = valueOf("--first-level");
// Or play with saves and settings of your own: --data out/trial
var dataFolder = valueOf("--data");

var options = new WindowOptions
{
    title = "Velmora",
    width = 1600,
    height = 900,
    icon = "Textures/UI/app_icon",
    meanwhile = DesktopGame.getReady,
    onFrameCost = timing != null ? timing.count : cascade != null ? cascade.count : furnish != null ? furnish.count : null,
#if DEBUG
    showsFaults = true,
#endif
};
var folder = timingFolder ?? cascadeFolder ?? furnishFolder ?? firstFolder ?? dataFolder
    ?? Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify),
        "Velmora");
var world = new WorldOptions
{
    dataFolder = folder,
    cacheFolder = Path.Combine(folder, "cache"),
    seed = (ulong)Environment.TickCount64,
};
using var claim = scene == null ? FolderClaim.take(folder, TimeSpan.FromSeconds(3)) : null;
if (claim is { isRefused: true })
{
    var running = EarlyWords.choose(folder, "Velmora is already running.", "Velmora уже запущена.");
    Log.error(running);
    GameWindow.alert("Velmora", running);
    return 1;
}
if (scene == null && SaveFolder.findFault(folder) is { } fault)
{
    Log.error(fault);
    sayWhy(fault);
    return 1;
}
string? obstacle = null;
if (scene == null)
    rehearsal.start(Path.Combine(world.cacheFolder, "rehearsal"));
var isGood = GameWindow.run(options, world, start);
// Only now: a box holds up everything else, also the system that wants to end the game.
if (obstacle != null)
    sayWhy(obstacle);
return isGood && obstacle == null && timing?.isGood != false && cascade?.isGood != false && furnish?.isGood != false ? 0 : 1;

void start(World world)
{
    if (scene != null)
        DesktopGame.show(world, scene);
    else
        FirstPicture.show(world, () => rehearsal.hasConfigurations, world =>
        {
            DesktopGame.start(world);
            PatientLine.plug(() => rehearsal.isLoaded);
        }, reason => obstacle = reason);
    timing?.walk(world).forget();
    cascade?.walk(world).forget();
    furnish?.walk(world).forget();
    if (firstFolder != null)
        FirstLevelWalk.walk(world).forget();
}

void sayWhy(string reason) =>
    GameWindow.alert("Velmora", EarlyWords.choose(folder,
        "The game cannot start. Your progress has not been touched.", "Игра не может запуститься. Ваш прогресс не тронут.") + "\n\n" + reason);

string? valueOf(string option) => Array.IndexOf(args, option) is >= 0 and var at && at + 1 < args.Length ? args[at + 1] : null;
