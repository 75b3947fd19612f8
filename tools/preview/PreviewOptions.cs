/*
 * Turns the command line into the settings from which a preview is drawn. read walks the arguments
 * once, takes those without a dash as the path and hands each option with its value to take.
 * Properties start with their defaults, so an option left out needs no handling. Anything that
 * read, take or pair can't make sense of ends in a FormatException whose message is meant for the
 * user.
 */
using System.Globalization;
using Velmora.Engine;

namespace Velmora.Preview;

/// <summary>What the command line asks for.</summary>
internal sealed class PreviewOptions
{
    /// <summary>
    /// The defaults named here are written out by hand and must be kept in step with the properties
    /// below.
    /// </summary>
    internal const string help = """
        Draws a scene or an object template as a PNG.

            dotnet run --project tools/preview -- Prefabs/UI/ExitLevelPopup [options]

          -o, --out FILE          where to write it; preview.png without it
          -s, --size 1440x1080    the size of the window
          -a, --animation STATE   plays this state of the first animator that has it, or sets a trigger of that name
          -t, --time 0.5          the moment, in seconds; several, as in 0,0.1,0.2, give a strip of pictures
          -v, --value PATH=VALUE  a sample value for what is bound to that path; may be repeated
          -c, --change NAME.Component.field=VALUE   a sample value for a field of an object; may be repeated
          -l, --language ru       the language of its texts; en without it
          -b, --background COLOR  the colour behind it, such as #6A4FA0
        """;

    internal string path { get; private set; } = "";
    internal string file { get; private set; } = "preview.png";
    internal int width { get; private set; } = 1440;
    internal int height { get; private set; } = 1080;
    internal string? animation { get; private set; }
    /// <summary>
    /// In ascending order, as the stage only runs its clock forward. The single 0 gives one
    /// picture.
    /// </summary>
    internal float[] times { get; private set; } = [0];
    internal List<(string path, string value)> values { get; } = [];
    internal List<(string target, string value)> changes { get; } = [];
    /// <summary>The number under which the texts keep the language.</summary>
    internal string language { get; private set; } = "10";
    internal Color background { get; private set; } = new(0.42f, 0.36f, 0.55f);

    internal static PreviewOptions read(string[] arguments)
    {
        var options = new PreviewOptions();
        // An option takes the next argument as its value even if that starts with a dash. Of
        // several paths the last one counts.
        for (var i = 0; i < arguments.Length; i++)
        {
            if (!arguments[i].StartsWith('-'))
                options.path = trim(arguments[i]);
            else if (i + 1 < arguments.Length)
                options.take(arguments[i], arguments[++i]);
            else
                throw new FormatException($"{arguments[i]} needs a value");
        }
        return options.path.Length > 0 ? options : throw new FormatException("which scene or template?");
    }

    /// <summary>
    /// A repeated option replaces the earlier value, except for -v and -c, which add to their lists
    /// in the order given.
    /// </summary>
    private void take(string option, string value)
    {
        switch (option)
        {
            case "-l" or "--language":
                language =
                value switch { "en" => "10", "ru" => "30", _ => throw new FormatException($"there are no texts in {value}") }; break;
            case "-o" or "--out": file = value; break;
            case "-a" or "--animation": animation = value; break;
            case "-t" or "--time":
                // Sorted here, so 0.2,0,0.1 gives pictures at 0, 0.1 and 0.2. The invariant
                // culture keeps the point as decimal sign on any machine.
                times = value.Split(',').Select(x => float.Parse(x, CultureInfo.InvariantCulture)).Order().ToArray(); break;
            case "-v" or "--value": values.Add(pair(value)); break;
            case "-c" or "--change": changes.Add(pair(value)); break;
            case "-b" or "--background":
                background = Color.tryParse(value, out var color) ? color : throw new FormatException($"{value} is no colour"); break;
            case "-s" or "--size":
                var size = value.Split('x');
                (width, height) = (int.Parse(size[0], CultureInfo.InvariantCulture), int.Parse(size[1], CultureInfo.InvariantCulture));
                break;
            default: throw new FormatException($"there is no option {option}");
        }
    }

    private static (string, string) pair(string text)
    {
        // Only the first sign splits, so a=b=c gives a and b=c. An empty value is allowed, an
        // empty name is not.
        var at = text.IndexOf('=');
        return at > 0 ? (text[..at], text[(at + 1)..]) : throw new FormatException($"{text} should be NAME=VALUE");
    }

    /// <summary>A file's name works as well as its resource path.</summary>
    private static string trim(string path)
    {
        // For example, assets/Prefabs/UI/ExitLevelPopup.xml becomes Prefabs/UI/ExitLevelPopup. The
        // last assets/ counts, so folders of that name further up do no harm; 7 is its length.
        path = path.EndsWith(".xml", StringComparison.Ordinal) ? path[..^4] : path;
        var at = path.LastIndexOf("assets/", StringComparison.Ordinal);
        return at >= 0 ? path[(at + 7)..] : path;
    }
}
