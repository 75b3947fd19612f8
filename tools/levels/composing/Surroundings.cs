using Velmora.Game.Match3.Model;

namespace Velmora.Tools.Levels.Composing;

/// <summary>The levels before and after a place on the road, which a new one there mustn't resemble.</summary>
public sealed class Surroundings
{
    /// <summary>How far back and ahead anybody remembers a level.</summary>
    public const int MEMORY = 150;

    /// <summary>How many levels on each side look different, and have other elements together.</summary>
    public const int NEIGHBOURS = 20;

    /// <summary>How many levels on each side have other ideas.</summary>
    private const int SAME_IDEA = 45;

    private readonly Dictionary<string, int> _ideas = [];
    private readonly Dictionary<string, int> _outlines = [];
    private readonly HashSet<string> _families;
    private readonly List<Shape> _shapes;
    private readonly List<IReadOnlySet<char>> _kinds;

    /// <param name="id">The place.</param>
    /// <param name="list">The composed levels.</param>
    /// <param name="ideas">All that there are.</param>
    /// <param name="outlines">All that there are.</param>
    /// <param name="findLevel">Reads a level as it is now, also one that was drawn or changed by hand.</param>
    public Surroundings(int id, ComposedList list, List<Idea> ideas, List<Outline> outlines, Func<int, LevelVO?> findLevel)
    {
        for (var distance = MEMORY; distance > 0; distance--)
            foreach (var entry in new[] { list.find(id - distance), list.find(id + distance) }.OfType<ComposedList.Entry>())
                _ideas[entry.idea] = _outlines[entry.outline] = distance;
        _shapes = [.. Enumerable.Range(id - NEIGHBOURS, 2 * NEIGHBOURS + 1).Where(other => other != id)
            .Select(findLevel).OfType<LevelVO>().Select(Shape.of)];
        _families = [.. outlines.Where(outline => distanceOf(outline) <= NEIGHBOURS).Select(static outline => outline.family)];
        _kinds = ideas.FindAll(idea => distanceOf(idea) <= NEIGHBOURS).ConvertAll(static idea => idea.kinds);
    }

    /// <summary>How many levels away the same idea is.</summary>
    public int distanceOf(Idea idea) => _ideas.GetValueOrDefault(idea.text, MEMORY);

    /// <summary>How many levels away the same outline is.</summary>
    public int distanceOf(Outline outline) => _outlines.GetValueOrDefault(outline.name, MEMORY);

    public bool resembles(Idea idea) => distanceOf(idea) <= SAME_IDEA || _kinds.Exists(idea.kinds.SetEquals);

    public bool resembles(Outline outline) => _families.Contains(outline.family) || resembles(new Shape(outline.cells));

    public bool resembles(Shape shape) => _shapes.Exists(shape.isLike);
}
