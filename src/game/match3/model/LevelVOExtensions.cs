/*
 * Reads the plain numbers of a stored goal as target enums and asks a cell about single modifier
 * kinds, so that callers need neither casts nor a null check on the cell.
 */
using Velmora.Game.Match3.Targets;

namespace Velmora.Game.Match3.Model;

/// <summary>Questions about the goals and cells of a level description. A missing cell answers no.</summary>
public static class LevelVOExtensions
{
    public static bool isCollect(this RawTarget target) => target.type == (int)Target.Types.COLLECT;

    public static bool isRemove(this RawTarget target) => target.type == (int)Target.Types.REMOVE;

    /// <summary>
    /// Meaningful only when isCollect holds: the same number also casts to a RemoveTypes value, and
    /// neither cast checks it.
    /// </summary>
    public static Target.CollectTypes getCollectType(this RawTarget target) => (Target.CollectTypes)target.subtype;

    public static Target.RemoveTypes getRemoveType(this RawTarget target) => (Target.RemoveTypes)target.subtype;

    public static bool hasCarpet(this LevelCell? cell) => cell?.hasCellModifier(CellModifierTypes.CARPET) == true;

    public static bool hasPensil(this LevelCell? cell) => cell?.hasCellModifier(CellModifierTypes.PENCIL) == true;

    public static bool hasGenerator(this LevelCell? cell) => cell?.hasCellModifier(CellModifierTypes.GENERATOR) == true;
}
