namespace Velmora.Game.Core.Sound;

/// <summary>The steps of the praise for many matches in a row.</summary>
public enum ComboSoundKeys
{
    COMBO_1 = 0,
    COMBO_2 = 1,
    COMBO_3 = 2,
    COMBO_4 = 3,
    COMBO_5 = 4,
}
