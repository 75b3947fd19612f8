using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Engine;

/// <summary>
/// Who blocks a cell. Each object is an initiator of its own, so an actor that will lift its blocks keeps one and
/// passes it every time.
/// </summary>
public sealed class CellBlockInitiatorInfo
{
    public readonly Cell? cell;
    public readonly BonusTypes bonusType;
    public readonly BlockedBy initiatorType;

    /// <summary>An actor that works from a cell, such as a bonus that goes off.</summary>
    public CellBlockInitiatorInfo(Cell cell)
    {
        this.cell = cell;
        if (cell.hasBonus())
            bonusType = cell.entity!.bonusType;
    }

    public CellBlockInitiatorInfo(BlockedBy blockedBy) => initiatorType = blockedBy;

    public string getCellName() => cell == null ? "none" : cell.ToString();

    public BonusTypes getBonusType() => bonusType;

    public BlockedBy getBlockedBy() => initiatorType;

    /// <summary>The kinds of actor that block cells.</summary>
    public enum BlockedBy
    {
        Bonus = 0,
        Convertation = 1,
        Switching = 2,
        Wallpaper = 3,
        Shuffle = 4,
        IngredientFall = 5,
        InGameBooster = 6,
        Bottle = 7,
        PreGameBooster = 8,
        Pie = 9,
        Oil = 10,
        ColoredWall = 11,
        SpawnBonus = 12,
        BirdHouse = 13,
    }
}
