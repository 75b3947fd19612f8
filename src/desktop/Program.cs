using Velmora.Desktop;
using Velmora.Engine;

var options = new WindowOptions
{
    title = "Velmora",
    width = 1600,
    height = 900,
    icon = "Textures/UI/app_icon",
    meanwhile = DesktopGame.getReady,
#if DEBUG
    showsFaults = true,
#endif
};
var folder = Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "Velmora");
var world = new WorldOptions
{
    dataFolder = folder,
    cacheFolder = Path.Combine(folder, "cache"),
    seed = (ulong)Environment.TickCount64,
};
// A developer can look at one scene without the game around it: --scene Scenes/Tests/Level
var scene = Array.IndexOf(args, "--scene") is >= 0 and var at && at + 1 < args.Length ? args[at + 1] : null;
return GameWindow.run(options, world, scene == null ? static world => FirstPicture.show(world, DesktopGame.start) : world => DesktopGame.show(world, scene)) ? 0 : 1;
