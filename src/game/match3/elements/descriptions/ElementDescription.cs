using Velmora.Game.Match3.Elements.Checks;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;

namespace Velmora.Game.Match3.Elements.Descriptions;

/// <summary>
/// All that the game and its tools ask about one kind of element. The rules, the views, the level drawings and the bot read it
/// here, so whoever adds an element answers each question once, and what he leaves out doesn't compile.
/// </summary>
public sealed record ElementDescription
{
    /// <summary>How level drawings write it; null for what they can't hold.</summary>
    public required ElementLetter? letter { get; init; }

    /// <summary>The layer of the cell on which it is listed.</summary>
    public required Cell.ModifierLayers cellLayer { get; init; }

    /// <summary>The layer on which it is drawn.</summary>
    public required Modifier.ModifierLayers drawingLayer { get; init; }

    /// <summary>How high it lies, and so which of several on a cell is struck. What never meets in a cell may share a number.</summary>
    public required int order { get; init; }

    /// <summary>What it lets the piece in its cell do.</summary>
    public required PieceRoom room { get; init; }

    /// <summary>What it does to a statue or special item under it.</summary>
    public required StatueCover cover { get; init; }

    /// <summary>Which blows it feels.</summary>
    public required HitKinds hitBy { get; init; }

    /// <summary>Null for what has none that matter.</summary>
    public required HitPoints? hitPoints { get; init; }

    /// <summary>Makes the rules by which it takes hits; null where each costs it one hit point.</summary>
    public required Func<Cell, CellData.CellDamageComponent, ISpecialDamageBehaviour>? ownDamage { get; init; }

    /// <summary>What its last hit sets off.</summary>
    public required Action<Cell, Modifier>? lastHit { get; init; }

    /// <summary>The goal that asks for its removal.</summary>
    public required ElementGoal? goal { get; init; }

    /// <summary>Which hits count for that goal.</summary>
    public required CountedHits counted { get; init; }

    /// <summary>Other goals that a hit on it serves, as a player would see it.</summary>
    public required Func<Target, bool>? serves { get; init; }

    /// <summary>How the hammer strikes it; null when it strikes past it.</summary>
    public required HammerDamageType? hammer { get; init; }

    /// <summary>What it does to a carpet that comes its way.</summary>
    public required CarpetRoom carpet { get; init; }

    /// <summary>When gliders seek it.</summary>
    public required GliderAim gliders { get; init; }

    /// <summary>How much more a field must offer the player for it.</summary>
    public required ElementWorth worth { get; init; }

    public required ElementSounds sounds { get; init; }

    public required ElementPicture picture { get; init; }

    /// <summary>How many cells it covers; null where each level says so.</summary>
    public GridPosition? span { get; init; } = (1, 1);

    /// <summary>Makes the rules of what is eaten slice by slice, whatever else a blow does to its cell.</summary>
    public Func<Cell, CellData.CellDamageComponent, IPieDamageBehaviour>? pieDamage { get; init; }

    /// <summary>Whether a match or blast of that colour hits it. Every colour does unless it says otherwise.</summary>
    public Func<CellModifier, GemColors, bool>? feelsColor { get; init; }

    /// <summary>What a level lacks for it, in words that go on after its name and cell; null when all is well.</summary>
    public Func<LevelPlan, LevelCell, Modifier, string?>? findFault { get; init; }

    /// <summary>What a hit that counts tells others at once.</summary>
    public Action<Cell>? eachHit { get; init; }

    /// <summary>Whether it goes when its hit points are spent.</summary>
    public bool wearsOut { get; init; } = true;

    /// <summary>Whether it can be the topmost element of a cell, which takes the blows.</summary>
    public bool isStruckOnTop { get; init; } = true;

    /// <summary>How long its picture stays after the last hit, in seconds.</summary>
    public float fadeTime { get; init; } = ModifiersPool<CellModifier>.BASE_MODIFIER_DESTROY_TIME;

    public bool hasOwnDamage => ownDamage != null || pieDamage != null;

    /// <summary>Whether it lies under the piece: the hammer strikes both, and an ingredient shields it.</summary>
    public bool isFloor => hammer == HammerDamageType.LOWER_LAYER_MODIFIER;
}
