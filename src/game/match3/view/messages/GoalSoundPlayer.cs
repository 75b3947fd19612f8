using Velmora.Game.Core.Sound;

namespace Velmora.Game.Match3.View.Messages;

/// <summary>Lets what arrives at a goal sound higher and higher while it keeps coming.</summary>
public sealed class GoalSoundPlayer : Component
{
    private const double delayToAllowPlaySound = 0.15;

    private static readonly SoundKeys[] _soundsToPlay = [SoundKeys.GOAL_INCREMENTED1, SoundKeys.GOAL_INCREMENTED2,
        SoundKeys.GOAL_INCREMENTED3];

    private readonly Climb _climb = new(delayToAllowPlaySound, _soundsToPlay.Length);

    /// <summary>The sound that is next, or null when the last one was a moment ago.</summary>
    public SoundKeys? next(double now) => _climb.next(now) is { } step ? _soundsToPlay[step] : null;

    /// <summary>Something has reached a goal. All goals sound alike.</summary>
    public void play(int targetIndex, string goalName) => play();

    /// <summary>Additional moves have reached their counter.</summary>
    public void play(int moves) => play();

    private void play()
    {
        if (next(World.current.clock.time) is { } sound)
            SoundManager.play(sound);
    }
}
