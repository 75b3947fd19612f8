namespace Velmora.Game.Match3.Model;

/// <summary>The colour that a ball takes when it was hit.</summary>
public static class BallColors
{
    /// <summary>Another one than it has, and if possible none that lies beside it.</summary>
    public static GemColors chooseNewBallColor(Cell cell)
    {
        var model = cell.levelModel;
        var candidates = new List<GemColors>();
        for (var color = GemColors.RED; (int)color <= model.colorLimit; color++)
            if (color != cell.entity?.gemColor)
                candidates.Add(color);
        if (candidates.Count == 0)
            return cell.entity?.gemColor ?? GemColors.RED;
        var beside = model.getNeighborCells(cell.positionInModel, false, false)
            .ConvertAll(static neighbor => neighbor.entity?.gemColor ?? GemColors.NONE);
        var free = candidates.FindAll(color => !beside.Contains(color));
        return model.chance.pick(free.Count > 0 ? free : candidates);
    }
}
