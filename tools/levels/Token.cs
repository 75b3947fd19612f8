using System.Text.RegularExpressions;
using Velmora.Game.Match3.Model;

namespace Velmora.Tools.Levels;

/// <summary>One thing in a cell of a drawing, as it is written: ZR12(2x3).</summary>
public sealed record Token(char symbol, GemColors color = GemColors.NONE, int? number = null, string details = "")
{
    private static readonly Regex _form = new($@"(?:(?<symbol>[{Regex.Escape(LevelSymbols.colored)}])(?<color>[{LevelSymbols.GEMS.Trim()}])|(?<symbol>.))(?<number>\d+)?(?:\((?<details>[^()]*)\))?");

    /// <summary>What stands in the brackets, apart by commas.</summary>
    public string[] parts => details.Split(',', StringSplitOptions.RemoveEmptyEntries);

    public static IEnumerable<Token> split(string word) => _form.Matches(word).Select(found => new Token(
        found.Groups["symbol"].Value[0],
        found.Groups["color"].Success ? (GemColors)LevelSymbols.GEMS.IndexOf(found.Groups["color"].Value[0]) : GemColors.NONE,
        found.Groups["number"].Success ? int.Parse(found.Groups["number"].Value) : null,
        found.Groups["details"].Value));

    /// <summary>One hit point goes without saying.</summary>
    public static int? unlessOne(int hp) => hp > 1 ? hp : null;

    public override string ToString() =>
        $"{symbol}{(color == GemColors.NONE ? "" : LevelSymbols.GEMS[(int)color])}{number}{(details == "" ? "" : $"({details})")}";
}
