using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Net.Screens;

/// <summary>Says that something can't be done without a connection.</summary>
public sealed class NoInternetConnectionPopup : ClosablePopup;
