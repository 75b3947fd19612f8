using Velmora.Game.Ui.Binding.Scrolling;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Clubs.Screens.Popups;

/// <summary>The clubs' window. Which of its screens it shows is up to <see cref="GroupsNavigationContext"/>.</summary>
public sealed class GroupScreen : ClosablePopup
{
    [Field] private DynamicScrollView? _chatScroll;

    /// <summary>Takes the chat back to its newest message.</summary>
    public void resetScroll()
    {
        if (_chatScroll is { isInitialized: true })
            _chatScroll.reset();
    }
}
