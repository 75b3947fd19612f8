using Velmora.Game.Account.Progress;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Account.Avatars;

/// <summary>The name being typed and the pictures to choose from. Both are needed to confirm.</summary>
public sealed class PlayerNamePopupContext : DataContext
{
    public const string NAME = "playerNamePopup";

    private const int MOST_AVATARS = 20;

    private readonly IPlayerPersistenceManager _playerPersistenceManager;
    private readonly List<PlayerAvatarContext> _avatars;
    private bool _avatarSelected;

    public PlayerNamePopupContext(IIndexAvatarProvider avatarProvider, IPlayerPersistenceManager playerPersistenceManager)
    {
        _playerPersistenceManager = playerPersistenceManager;
        confirmCommand = () => onConfirmAction?.Invoke();
        this["textChangedCommand"] = (Action<object?>)(text => onTextChanged((string?)text ?? ""));
        confirmEnabled = false;
        _avatars = [.. Enumerable.Range(0, avatarProvider.Length)
            .Select(id => new PlayerAvatarContext(id, avatarProvider.getAvatar(id), onAvatarSelected, orderOf(id)))];
        registerContext("avatars", new DataListContext(_avatars));
    }

    public event Action? onConfirmAction;

    public Action<string> onTextChangedAction { get; set; } = _ => { };

    /// <summary>Without the blanks around it.</summary>
    public string playerName => getValue<string>()?.Trim() ?? "";

    public Action? confirmCommand
    {
        get => getValue<Action>();
        set => setValue(value);
    }

    public bool confirmEnabled
    {
        get => getValue<bool>();
        private set => setValue(value);
    }

    public void setPlayerName(string name)
    {
        this[nameof(playerName)] = name;
        judge(name);
    }

    /// <summary>Picks the player's present picture, or the first of the list, so that only the name is left to give.</summary>
    public void proposeAvatar()
    {
        var present = _playerPersistenceManager.player.avatarId;
        if (!_avatarSelected && (_avatars.Find(avatar => present > 0 && avatar.avatarId == present)
            ?? _avatars.MinBy(static avatar => avatar.avatarOrder)) is { } proposed)
            onAvatarSelected(proposed.avatarId);
    }

    /// <summary>The first two pictures come last.</summary>
    private static int orderOf(int id) => id < 2 ? MOST_AVATARS - 1 - id : id - 2;

    private void judge(string name) => confirmEnabled = _avatarSelected && !string.IsNullOrWhiteSpace(name);

    private void onTextChanged(string text)
    {
        judge(text);
        onTextChangedAction(text);
    }

    private void onAvatarSelected(int id)
    {
        _avatarSelected = true;
        _playerPersistenceManager.player.avatarId = id;
        judge(playerName);
        foreach (var item in _avatars)
            item.isActive = item.avatarId == id;
        this["selectedAvatar"] = _avatars[id].avatar;
    }
}
