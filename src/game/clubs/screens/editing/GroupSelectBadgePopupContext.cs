using Velmora.Game.Clubs.Core;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Clubs.Screens.Editing;

/// <summary>All badges. The chosen one goes with the next form that is sent.</summary>
public sealed class GroupSelectBadgePopupContext : DataContext
{
    public const string NAME = "groupBadgePopup";

    private readonly IModel _model;
    private readonly List<GroupIconContext> _icons;

    public GroupSelectBadgePopupContext(IModel model, IGroupIconsProvider groupIconsProvider)
    {
        _model = model;
        _icons = [.. Enumerable.Range(0, groupIconsProvider.Length)
            .Select(id => new GroupIconContext(id, groupIconsProvider.getIcon(id), select))];
        registerContext("icons", new DataListContext(_icons));
    }

    public void select(int id)
    {
        foreach (var icon in _icons)
            icon.isActive = icon.iconId == id;
        if (!_icons.Exists(static icon => icon.isActive) || _model.groupsNavigation() is not { } navigation)
            return;
        navigation.setGroupIcon(id);
        navigation.setHomeScreenIcon(id);
        navigation.run("navigationBtnClick");
    }
}
