using System.Text;

namespace Velmora.Pictures;

/// <summary>What the last build saw: the state of all sources, and for each picture the key of what it was drawn from.</summary>
internal sealed record BuildRecord(string state, IReadOnlyDictionary<string, string> keys)
{
    internal static BuildRecord load(string file)
    {
        var keys = new Dictionary<string, string>(StringComparer.Ordinal);
        if (!File.Exists(file))
            return new BuildRecord("", keys);
        var lines = File.ReadAllLines(file);
        foreach (var line in lines.Skip(1))
            if (line.IndexOf(' ') is > 0 and var space)
                keys[line[(space + 1)..]] = line[..space];
        return new BuildRecord(lines.FirstOrDefault() ?? "", keys);
    }

    public override string ToString()
    {
        var text = new StringBuilder(state).Append('\n');
        foreach (var (path, key) in keys)
            text.Append(key).Append(' ').Append(path).Append('\n');
        return text.ToString();
    }
}
