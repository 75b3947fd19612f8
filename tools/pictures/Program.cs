using Velmora.Pictures;

if (args.Length != 2)
{
    Console.Error.WriteLine("Usage: Velmora.Pictures ASSETS OUTPUT   turns the SVG files below ASSETS into pictures and their index");
    return 2;
}

var output = Directory.CreateDirectory(args[1]).FullName;
using (FolderLock.take(output))
    new PictureBuild(Path.GetFullPath(args[0]), output, PictureCache.open(output, PictureCache.findShared()), Console.Out).run();
return 0;
