using Velmora.Game.Match3.Targets;
using static Velmora.Game.Core.Constants.ApplicationConstants;

namespace Velmora.Game.Match3.Elements.Descriptions;

/// <summary>The goal that asks for the removal of an element.</summary>
/// <param name="icon">Its picture below Textures/GameField/Cells/Modifiers; {0} is the
/// number of colours, from 4 to 6. Null where an event brings it.</param>
/// <param name="fliesThere">Whether what was removed flies to the goal, and counts when it arrives.</param>
public sealed record ElementGoal(Target.RemoveTypes type, string? icon, bool fliesThere = false)
{
    /// <summary>The resource path of the icon.</summary>
    public string? getIcon(int colorLimit) =>
        icon == null ? null : CELLS_MODIFIERS_FOLDER + string.Format(icon, Math.Clamp(colorLimit, 4, MAX_COLORS_SIZE));
}
