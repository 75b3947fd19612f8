using Velmora.Game.Core.Sound;

namespace Velmora.Game.Match3.Elements.Descriptions;

/// <summary>The sounds of an element; null for silence.</summary>
/// <param name="select">When its cell is touched; null sounds like any piece.</param>
/// <param name="hit">When it was hit and still stands.</param>
/// <param name="destroy">When it goes.</param>
/// <param name="spread">When it has come into one more cell.</param>
public sealed record ElementSounds(SoundKeys? select, SoundKeys? hit, SoundKeys? destroy, SoundKeys? spread = null)
{
    public static readonly ElementSounds silent = new(null, null, null);
}
