/*
 * Caches two independent yes-or-no answers per cell, each with a flag that tells whether it has
 * been stored, so that a search can skip a check it has already made. Call dropCheckFlags once the
 * field has changed, as answers are not renewed by themselves.
 */
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Matching;

/// <summary>Remembers two answers for each place of the field during one search.</summary>
public sealed class CellAndEntityChecksHolder(LevelModel model)
{
    /// <summary>
    /// Sized once from the level at construction; a position outside it throws.
    /// </summary>
    private readonly CellStateHolder[,] _cellStateHolders = new CellStateHolder[model.levelSize.x, model.levelSize.y];

    /// <summary>Forgets all answers.</summary>
    public void dropCheckFlags() => Array.Clear(_cellStateHolders);

    public void setEntityCheckFlag(int col, int row, bool answer)
    {
        _cellStateHolders[col, row].isCheckedOnEntity = true;
        _cellStateHolders[col, row].isEntitySuitable = answer;
    }

    public bool isEntityChecked(int col, int row) => _cellStateHolders[col, row].isCheckedOnEntity;

    /// <summary>
    /// Gives false for a place that was not checked too, so ask isEntityChecked first.
    /// </summary>
    public bool getEntityCheckFlag(int col, int row) => _cellStateHolders[col, row].isEntitySuitable;

    public void setCheckOnSwitchFlag(int col, int row, bool answer)
    {
        _cellStateHolders[col, row].isCheckedOnSwitch = true;
        _cellStateHolders[col, row].isCanBeSwitched = answer;
    }

    public bool isCheckedOnSwitch(int col, int row) => _cellStateHolders[col, row].isCheckedOnSwitch;

    public bool getCheckOnSwitchFlag(int col, int row) => _cellStateHolders[col, row].isCanBeSwitched;

    private struct CellStateHolder
    {
        public bool isCheckedOnEntity;
        public bool isEntitySuitable;
        public bool isCheckedOnSwitch;
        public bool isCanBeSwitched;
    }
}
