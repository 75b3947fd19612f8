using Velmora.Game.Match3.Model;

namespace Velmora.Game.Account.Levels;

/// <inheritdoc cref="ILevelInfoProvider"/>
public sealed class LevelInfoProvider(ILevelProgression levelProgression, ILevelLoader levelLoader) : ILevelInfoProvider
{
    public LevelVO? currentLevel => levelLoader.load(levelProgression.getCurrentLevelId());

    public LevelVO? previousLevel => levelLoader.load(levelProgression.getPreviousLevelId());

    public LevelVO? nextLevel => levelLoader.load(levelProgression.getNextLevelId());
}
