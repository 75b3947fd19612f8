using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Bonus.Patterns;

/// <summary>All pieces of one colour: that of the piece the rainbow was swapped with, or else the most frequent one.</summary>
public sealed class RainbowExplosionPattern : IExplosionPattern
{
    public List<Cell> getExplodeAreaByPattern(Cell cellForExplosion, GemColors partnerColor = GemColors.NONE)
    {
        var model = cellForExplosion.levelModel;
        if (partnerColor != GemColors.NONE
            && model.fieldAnalyst.getAllCellsExceptJelly(model, partnerColor).FindAll(cell => !cell.isHidden()) is { Count: > 0 } wanted)
            return wanted;
        return model.fieldAnalyst.getPrevalentColorOnField(model, []) ?? [];
    }

    public List<GridPosition> getPatternCoords(Cell cellWithBonus) => [];

    /// <summary>The most frequent colour that no goal of the level collects. A goal's colour is taken only when no other is left.</summary>
    public List<Cell> getAreaSparingTargets(LevelModel model)
    {
        var targetColors = model.targets?.getColorTargetsIndexes() ?? [];
        return model.fieldAnalyst.getPrevalentColorOnField(model, targetColors) ?? model.fieldAnalyst.getPrevalentColorOnField(model, []) ?? [];
    }
}
