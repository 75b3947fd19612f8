using Velmora.Game.Level;

namespace Velmora.Spare.Level;

/// <summary>
/// Marks a layout that asks before a level is broken off. It does nothing itself:
/// leaving is the work of <see cref="ExitLevelPopup"/>.
/// </summary>
public sealed class BreakMatch3ConfirmationPopup : Component;
