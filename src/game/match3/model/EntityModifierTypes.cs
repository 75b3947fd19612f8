namespace Velmora.Game.Match3.Model;

/// <summary>The covers that can lie on a piece.</summary>
public enum EntityModifierTypes
{
    NONE = 0,
    ICE = 1,
    CHAIN = 2,
    WINDOW = 3,
}
