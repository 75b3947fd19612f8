using Velmora.Game.Core.Sound;

namespace Velmora.Spare.Match3;

/// <summary>Lets an animation of the dice be heard. No template has it today, as no button offers the dice.</summary>
public sealed class DiceSoundHelper : Component
{
    public void soundStart() => SoundManager.play(SoundKeys.DICE_ACTION);
}
