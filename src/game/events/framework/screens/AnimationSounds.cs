using Velmora.Game.Core.Sound;

namespace Velmora.Game.Events.Framework.Screens;

/// <summary>Lets the clips of an animation play its sounds, each by its place in the list.</summary>
public sealed class AnimationSounds : Component
{
    [Field] private List<SoundClip> _clips = [];

    public void playSound(int index) => SoundManager.play(_clips[index]);
}
