using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Events.Generator.Screens;

/// <summary>Offers the packs of the generator.</summary>
public sealed class GeneratorPopup : ClosablePopup;
