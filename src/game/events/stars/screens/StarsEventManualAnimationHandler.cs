using Velmora.Game.Account.Progress;
using Velmora.Game.Core.Registry;

namespace Velmora.Game.Events.Stars.Screens;

/// <summary>Knows which stars the player has not seen arrive yet.</summary>
public sealed class StarsEventManualAnimationHandler(StarsEventManualAnimationPlayer player)
{
    [InjectFromServiceLocator] private readonly IPlayerPersistenceManager _playerPersistenceManager = null!;

    private StarsEventPersistenceData saved => _playerPersistenceManager.player.starsEventData;

    /// <summary>Counts so many stars as seen.</summary>
    public void init(int score) => saved.lastScore = score;

    public void playAnimationIfNeed(int score)
    {
        player.play(saved.countUnseenStars(score), score).forget();
        init(score);
    }
}
