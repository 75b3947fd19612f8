using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Events.Generator.Screens;

/// <summary>Says that the generator has been bought, and where it is.</summary>
public sealed class GeneratorPurchaseConfirmedPopup : ClosablePopup;
