using System.Reflection;
using Velmora.Engine;
using Velmora.Preview;

// Files name the game's components, so it must be there before the first of them is read.
Assembly.Load("Velmora.Game");
try
{
    var options = PreviewOptions.read(args);
    using var world = new World();
    new PreviewStage(world, options).draw();
    Console.WriteLine(options.file);
    return 0;
}
catch (FormatException e)
{
    Console.Error.WriteLine(e.Message);
    Console.Error.WriteLine(PreviewOptions.help);
    return 2;
}
