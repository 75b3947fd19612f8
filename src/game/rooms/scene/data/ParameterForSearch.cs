namespace Velmora.Game.Rooms.Scene.Data;

/// <summary>The marks that a piece of furniture can be searched by.</summary>
public enum ParameterForSearch
{
    FAVORITE = 0,
    SPECIAL = 1,
}
