using Velmora.Game.Core.Sound;

namespace Velmora.Game.Events.Stars.Screens;

/// <summary>Lets the big star of the board be heard.</summary>
public sealed class StarIconBig : Component
{
    public void OnStarAppearing() => SoundManager.play(UISoundKeys.STAR_APPEARED);
}
