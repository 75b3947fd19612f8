using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Content.Localization;

/// <summary>Lets the player choose a language. Its buttons run the commands of <see cref="LanguageContext"/>.</summary>
public sealed class LanguageSelectionPopup : ClosablePopup;
