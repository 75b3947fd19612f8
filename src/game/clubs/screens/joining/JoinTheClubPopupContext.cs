using Velmora.Game.Clubs.Screens.Popups;
using Velmora.Game.Ui.Binding;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Clubs.Screens.Joining;

/// <summary>The invitation to find a club, and what its button leads to.</summary>
public sealed class JoinTheClubPopupContext : DataContext
{
    public const string NAME = "joinTheClubPopup";

    private readonly Func<IPopupManager> _getPopupManager;
    private Action? _next;

    private JoinTheClubPopupContext(Func<IPopupManager> getPopupManager)
    {
        _getPopupManager = getPopupManager;
        findCommand = () => Interlocked.Exchange(ref _next, null)?.Invoke();
    }

    public Action? findCommand { get => getValue<Action>(); set => setValue(value); }

    public static JoinTheClubPopupContext create(IModel model, Func<IPopupManager> getPopupManager)
    {
        var context = new JoinTheClubPopupContext(getPopupManager);
        model.registerContext(NAME, context);
        return context;
    }

    public JoinTheClubPopupContext showPopup()
    {
        _getPopupManager().showPopup<JoinTheClubPopup>();
        return this;
    }

    /// <summary>Runs at the next press of the button, and only then.</summary>
    public void onFind(Action next) => _next = next;
}
