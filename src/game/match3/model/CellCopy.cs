namespace Velmora.Game.Match3.Model;

/// <summary>
/// What lies in one cell, kept while the fill tries out a fall. It holds the same pieces and elements, so what changes
/// on them during the trial stays changed; only who lies where, and the flags of the piece, come back.
/// </summary>
public sealed class CellCopy
{
    public Entity? entityCopy;
    public readonly List<CellModifier> cellModifiersCopy = [];
    public readonly List<EntityModifier> entityModifiersCopy = [];
    public readonly EntityData.EntityBehaviourComponent entityBehaveComponent = new();

    public void setCellModifiersCopy(List<CellModifier> modifiers)
    {
        cellModifiersCopy.Clear();
        cellModifiersCopy.AddRange(modifiers);
    }

    public void setEntityModifiersCopy(List<EntityModifier> modifiers)
    {
        entityModifiersCopy.Clear();
        entityModifiersCopy.AddRange(modifiers);
    }

    public void setEntityBehaveComponent(EntityData.EntityBehaviourComponent flags)
    {
        entityBehaveComponent.dropAllToFalse();
        entityBehaveComponent.copyFrom(flags);
    }
}
