using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Events.Credits.Screens;

/// <summary>Whether the popup about animation credits leads on to the generator.</summary>
public sealed class AnimationCreditsInfoPopupContext : DataContext
{
    public const string NAME = "animationCreditsInfoPopup";

    public AnimationCreditsInfoPopupContext(Action onSeeMoreClicked) => this["seeMoreClicked"] = onSeeMoreClicked;

    public bool isGeneratorReady { get => getValue<bool>(); set => setValue(value); }
}
