using Velmora.Game.Match3.Elements.Bottles;
using Velmora.Game.Match3.Fill;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Engine;

/// <summary>What one attempt at a level remembers: its moves and what happened during them.</summary>
public interface ILevelHistory
{
    /// <summary>Raised with the new count. During <see cref="nextMoveStarted"/> the move index is still the old one.</summary>
    event Action<int>? onChangeCountOfMoves;

    void leaveField();

    /// <summary>Moves left.</summary>
    int countOfMoves { get; }

    /// <summary>-1 before the first move, 0 during it.</summary>
    int currentMoveIndex { get; }

    /// <summary>Crystals that the level pays so far.</summary>
    int crystalsAward { get; set; }

    ISwitchHistory switchHistory { get; }

    IGamefieldStateHistory gamefieldStateHistory { get; }

    IBottleDropsHistory<BottleDrop> bottleDropsHistory { get; }

    IBottleDropsHistory<BottleV2Drop> bottleV2DropsHistory { get; }

    /// <summary>The cells whose starting piece is not the level designer's.</summary>
    List<Cell>? notPredefinedCells { get; set; }

    /// <summary>Reward ids of the opened chests.</summary>
    List<int> chestRewards { get; set; }

    void onWallpaperWasDamaged(Cell cell);

    void onOilWasDamaged(Cell cell);

    void setMovesCount(int moves);

    /// <summary>Spends a move and begins the next one.</summary>
    void nextMoveStarted();

    void addMoreMoves(int moreMoves);

    /// <summary>The cells of the glider shapes that the fill set up during the move before this one.</summary>
    List<GridPosition> getGliderCells();

    void addGliderCombinationToHistory(List<GridPosition> cellsInCombination);

    void addMoveDataToHistory(GFF_BaseMoveData moveData);

    /// <summary>The latest record of the fill; an error before the first.</summary>
    GFF_BaseMoveData getCurrentTurnFieldFillData();

    LevelMoveData? getCurrentTurnLevelMoveData();

    /// <summary>Moves without damage to wallpaper since it last spread.</summary>
    int getWallpaperCounterToSpawn();

    /// <summary>Moves without damage to oil since it last spread.</summary>
    int getOilCounterToSpawn();

    void resetWallpaperMoveData();

    void resetOilMoveData();

    /// <summary>Adds moves without telling anyone: the counter changes when the flying piece reaches it.</summary>
    void addMoreMovesByAdditionalMovesEntity(int countOfMovesToAdd);
}
