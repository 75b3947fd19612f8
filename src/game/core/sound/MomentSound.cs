namespace Velmora.Game.Core.Sound;

/// <summary>Lets an animation play the sound of its moment.</summary>
public sealed class MomentSound : Component
{
    [Field] private SoundClip? _clip;

    public void playMoment() => SoundManager.play(_clip);
}
