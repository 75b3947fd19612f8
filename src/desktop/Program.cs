using Velmora.Desktop;
using Velmora.Engine;

var options = new WindowOptions
{
    title = "Velmora",
    width = 1600,
    height = 900,
    icon = "Textures/UI/app_icon",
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
return GameWindow.run(options, world, static world => FirstPicture.show(world, DesktopGame.start)) ? 0 : 1;
