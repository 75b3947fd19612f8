namespace Velmora.Game.Match3.Model;

/// <summary>A cover on a piece.</summary>
public sealed class EntityModifier : Modifier
{
    public override bool hasHP() => entityModifierType is >= EntityModifierTypes.ICE and <= EntityModifierTypes.WINDOW;
}
