using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Events.Birdie.Screens;

/// <summary>Says that the birdie bounty will be back.</summary>
public sealed class EarlyBirdComingSoonPopup : ClosablePopup;
