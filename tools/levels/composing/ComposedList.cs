using System.Security.Cryptography;
using System.Text;

namespace Velmora.Tools.Levels.Composing;

/// <summary>
/// The list of the composed levels with their ideas. By it the composer knows what the levels before had, and what was changed by
/// hand.
/// </summary>
public sealed class ComposedList(string path)
{
    private const string TITLE =
        "The composed levels: number, outline, idea, how often it was composed anew, and the mark of its drawing as it was composed.";

    private const string GAP = " | ";

    private readonly SortedDictionary<int, Entry> _entries = new((File.Exists(path) ? File.ReadLines(path).Skip(1) : [])
        .Select(static line => line.Split(GAP))
        .ToDictionary(static words => int.Parse(words[0]), static words => new Entry(words[1], words[2], int.Parse(words[3]), words[4])));

    public sealed record Entry(string outline, string idea, int attempt, string mark);

    public Entry? find(int id) => _entries.GetValueOrDefault(id);

    /// <summary>Whether an idea was laid out on an outline before, anywhere on the road.</summary>
    public bool has(Outline outline, Idea idea) =>
        _entries.Values.Any(entry => entry.outline == outline.name && entry.idea == idea.text);

    public void set(int id, Entry entry)
    {
        _entries[id] = entry;
        File.WriteAllText(path, string.Join('\n', [TITLE, .. _entries.Select(static pair => write(pair.Key, pair.Value)), ""]));
    }

    private static string write(int id, Entry entry) => string.Join(GAP, id, entry.outline, entry.idea, entry.attempt, entry.mark);

    public static string markOf(string drawing) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(drawing)))[..8];
}
