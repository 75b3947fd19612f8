using Velmora.Game.Match3.Model;

namespace Velmora.Tools.Levels.Composing;

/// <summary>The composed levels before and after a place on the road, which a new one there mustn't resemble.</summary>
public sealed class Surroundings
{
    /// <summary>How far back and ahead anybody remembers a level.</summary>
    public const int MEMORY = 150;

    /// <summary>How many levels on each side look different, and have other elements together.</summary>
    private const int NEIGHBOURS = 20;

    /// <summary>How many levels on each side have other ideas.</summary>
    private const int SAME_IDEA = 45;

    /// <summary>From this part of common cells on, two outlines look the same.</summary>
    private const double ALIKE = 0.88;

    private readonly Dictionary<string, int> _ideas = [];
    private readonly Dictionary<string, int> _outlines = [];
    private readonly List<Outline> _near;
    private readonly List<IReadOnlySet<char>> _kinds;

    public Surroundings(int id, ComposedList list, List<Outline> outlines, List<Idea> ideas)
    {
        for (var distance = MEMORY; distance > 0; distance--)
            foreach (var entry in new[] { list.find(id - distance), list.find(id + distance) }.OfType<ComposedList.Entry>())
                _ideas[entry.idea] = _outlines[entry.outline] = distance;
        _near = outlines.FindAll(outline => distanceOf(outline) <= NEIGHBOURS);
        _kinds = ideas.FindAll(idea => distanceOf(idea) <= NEIGHBOURS).ConvertAll(static idea => idea.kinds);
    }

    /// <summary>How many levels away the same idea is.</summary>
    public int distanceOf(Idea idea) => _ideas.GetValueOrDefault(idea.text, MEMORY);

    /// <summary>How many levels away the same outline is.</summary>
    public int distanceOf(Outline outline) => _outlines.GetValueOrDefault(outline.name, MEMORY);

    public bool resembles(Idea idea) => distanceOf(idea) <= SAME_IDEA || _kinds.Exists(idea.kinds.SetEquals);

    public bool resembles(Outline outline) => _near.Exists(other => areAlike(outline, other));

    private static bool areAlike(Outline a, Outline b)
    {
        var move = new GridPosition((a.width - b.width) / 2, (a.height - b.height) / 2);
        var cells = a.cells.ToHashSet();
        var others = b.cells.Select(cell => cell + move).ToList();
        var common = others.Count(cells.Contains);
        return a.name == b.name || common > ALIKE * (cells.Count + others.Count - common);
    }
}
