using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View.Layers;

/// <summary>The picture of a layer that joins over neighbouring cells.</summary>
public interface IModifierViewComponent
{
    /// <summary>Fits it to its hit points and its neighbours, and calls back when that is done.</summary>
    void updateView(Cell cell, LevelModel levelModel, Modifier modifier, Action? animEndedCallback);
}
