using Velmora.Pictures;

if (args.Length != 2)
{
    Console.Error.WriteLine("Usage: Velmora.Pictures ASSETS OUTPUT   turns the SVG files below ASSETS into pictures and their index");
    return 2;
}

var output = Directory.CreateDirectory(args[1]).FullName;
using (FolderLock.take(output))
    try
    {
        new PictureBuild(Path.GetFullPath(args[0]), output, PictureCache.open(output, PictureCache.findShared()), Console.Out).run();
        return 0;
    }
    catch (Exception e)
    {
        Console.WriteLine($"{output} : error PICTURE: the pictures cannot be drawn: {e.GetBaseException().Message.ReplaceLineEndings(" ")}");
        return 1;
    }
