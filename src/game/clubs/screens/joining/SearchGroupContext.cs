using Velmora.Game.Clubs.Core;
using Velmora.Game.Clubs.Net;
using Velmora.Game.Core.Json;
using Velmora.Game.Ui.Binding;
using StatusCode = Velmora.Game.Net.Transport.ClientServerAPICodes.StatusCode;

namespace Velmora.Game.Clubs.Screens.Joining;

/// <summary>The search for clubs by name.</summary>
public sealed class SearchGroupContext : GroupListContext
{
    public const string Name = "searchGroup";

    private const int SHORTEST_NAME = 3;

    private readonly IModel _model;

    public SearchGroupContext(IModel model, IGroupIconsProvider groupIconsProvider) : base(model, groupIconsProvider, "foundGroups")
    {
        _model = model;
        searchGroupAvailable = false;
        searchGroupCommand = search;
        searchPopupOpen = startAnew;
        this["groupNameToFindChanged"] = (Action<object?>)(_ => searchGroupAvailable = groupNameToFind?.Length >= SHORTEST_NAME);
        startAnew();
    }

    public string? groupNameToFind { get => getValue<string>(); set => setValue(value); }

    public bool searchGroupAvailable { get => getValue<bool>(); set => setValue(value); }

    /// <summary>Whether nothing has been searched for yet.</summary>
    public bool searchDescVisible { get => getValue<bool>(); set => setValue(value); }

    public bool noResultsTextVisible { get => getValue<bool>(); set => setValue(value); }

    public Action? searchGroupCommand { get => getValue<Action>(); set => setValue(value); }

    public Action? searchPopupOpen { get => getValue<Action>(); set => setValue(value); }

    private void startAnew()
    {
        clear();
        (searchDescVisible, noResultsTextVisible, groupNameToFind) = (true, false, "");
    }

    private void search()
    {
        _model.showLoadingScreen();
        send(new FindGroupsCommand(groupNameToFind ?? "", currentLevel), onReply);
        searchDescVisible = noResultsTextVisible = false;
    }

    private void onReply(string text)
    {
        if (JsonMapper.read<FindGroupsCommand.Response>(text) is { status_code: StatusCode.SUCCESS } reply)
        {
            fill(reply.data?.groups ?? [], 0);
            noResultsTextVisible = list.Count == 0;
        }
        _model.hideLoadingScreen();
    }
}
