using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Economy.Piggy;

/// <summary>Shows what has gathered in the piggy bank, and sells it once it is enough.</summary>
public sealed class PiggyBankPopup : ClosablePopup;
