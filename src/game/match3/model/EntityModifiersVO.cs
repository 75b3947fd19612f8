namespace Velmora.Game.Match3.Model;

/// <summary>The covers that a new piece gets.</summary>
public sealed class EntityModifiersVO : ModifiersVO<EntityModifier>;
