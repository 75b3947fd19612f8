using Velmora.Engine;
using Velmora.Game.Match3.Elements;
using Velmora.Game.Match3.Elements.Descriptions;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;
using Velmora.Game.Match3.View.Layers;
using Velmora.Tools.Levels;

namespace Velmora.Check;

/// <summary>Holds that each element of the field can be drawn, shown and asked for as its description says.</summary>
public static class ElementsCheck
{
    private const string DESCRIPTION = "its description in src/game/match3/elements";

    /// <summary>Goals that no level uses: nothing counts for them.</summary>
    private static readonly Target.RemoveTypes[] _idleGoals = [Target.RemoveTypes.NONE, Target.RemoveTypes.WINDOW, Target.RemoveTypes.WALL];

    public static IEnumerable<string> run() =>
    [
        .. Enum.GetValues<CellModifierTypes>()
            .SelectMany(static type => findFaults(type, ElementTable.of(type)).Select(fault => $"{type}: {fault}")),
        .. Enum.GetValues<Target.RemoveTypes>().Except(_idleGoals).Where(static goal => !hasMeaning(new Target { removeGoal = goal }))
            .Select(static goal => $"Target.RemoveTypes.{goal}: no element names it as its goal in {DESCRIPTION}"),
    ];

    /// <summary>What is missing or doesn't fit together, and where it goes.</summary>
    public static IEnumerable<string> findFaults(CellModifierTypes type, ElementDescription element)
    {
        if (element.letter is { } letter && findBadLetter(type, letter) is { } badLetter)
            yield return badLetter;
        if (element.goal is { } goal)
        {
            if (ElementTable.removedFor(goal.type) != type)
                yield return $"the goal {goal.type} in {DESCRIPTION} belongs to {ElementTable.removedFor(goal.type)}";
            if (element.counted == CountedHits.None && type != CellModifierTypes.CARPET)
                yield return $"no hit counts for its goal; say which in \"counted\" of {DESCRIPTION}";
            if (goal.getIcon(colorLimit: 6) is { } icon && Sprites.load(icon) == null)
                yield return $"there is no assets/{icon}.svg, the icon of its goal";
        }
        if (element.hitBy != HitKinds.None && element is { hitPoints: null, hasOwnDamage: false })
            yield return $"it can be hit, but has no \"hitPoints\" in {DESCRIPTION}";
        if (element.picture != ElementPicture.None)
            foreach (var fault in findBadPictures(type, element))
                yield return fault;
    }

    private static bool hasMeaning(Target goal) => goal.isCellModifier() || goal.isEntityModifier() || goal.isRemovableEntityTarget();

    private static string? findBadLetter(CellModifierTypes type, ElementLetter letter)
    {
        var own = ElementTable.of(type).letter?.symbol == letter.symbol ? 1 : 0;
        if (LevelSymbols.all.Count(symbol => symbol == letter.symbol) > own)
            return $"its letter {letter.symbol} means something else already; free are {string.Concat(LevelSymbols.free)}";
        var example = (letter.symbol + letter.details).Split(' ')[0];
        try
        {
            var cell = new CellLetters().read(example, 0, 0)!;
            return type == CellModifierTypes.PORTAL || new CellLetters().write(cell) == example
                ? null
                : $"its example {example} is read as {new CellLetters().write(cell)}; mend the example in {DESCRIPTION}, or teach it to tools/levels/ElementLetters.cs";
        }
        catch (FormatException error)
        {
            return $"{error.Message}; mend the example in {DESCRIPTION}, or teach it to tools/levels/ElementLetters.cs";
        }
    }

    private static IEnumerable<string> findBadPictures(CellModifierTypes type, ElementDescription element)
    {
        var template = $"assets/{CellModifierPrefabsProvider.getPath(type)}.xml";
        if (CellModifierPrefabsProvider.instance.getPrefab(type.ToString().ToLowerInvariant()) is not { } prefab)
            yield return $"there is no {template}, its picture";
        else if (prefab.get<ModifierView>() is not { } view)
            yield return $"{template} has no ModifierView, such as a PictureModifierView";
        else if (view is PictureModifierView pictures && element.hitPoints is { } hp)
        {
            if (hp.areShown && Enumerable.Range(hp.least, hp.most - hp.least + 1)
                .GroupBy(points => pictures.getPicture(points, GemColors.RED)).FirstOrDefault(static same => same.Count() > 1) is { } same)
                yield return $"{template} looks the same with {string.Join(" and ", same)} hit points";
            var paths =
                from points in Enumerable.Range(hp.least, hp.most - hp.least + 1)
                from color in Enumerable.Range((int)GemColors.RED, element.letter is { isColored: true } ? (int)GemColors.PINK : 1)
                select pictures.getPicture(points, (GemColors)color);
            foreach (var path in paths.Distinct())
                if (Sprites.load(path) == null)
                    yield return $"there is no assets/{path}.svg, which {template} shows";
        }
    }
}
