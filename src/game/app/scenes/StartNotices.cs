namespace Velmora.Game.App.Scenes;

/// <summary>What went wrong while the game started, kept until the lobby is there to say it.</summary>
public static class StartNotices
{
    public static readonly StartText unreadableSave =
        new("startUnreadableSave", "Your saved game could not be read. It is kept aside, and the game goes on with what could be rescued.");

    public static readonly StartText unwritableSave =
        new("cannotSave", "Your game can't be saved: the disk may be full. Please make some room before you quit. We keep trying.");

    public static readonly StartText damagedStore =
        new("startDamagedStore", "The records of events and clubs were damaged and had to start afresh. Your own progress is safe.");

    public static readonly StartText unreadableSettings =
        new("startUnreadableSettings", "The game's settings file could not be read. Playing without it for now.");

    public static readonly StartText unreadableAnswer =
        new("startUnreadableAnswer", "The server's answer made no sense. Your game is safe on this computer. Please try again later.");

    public static readonly StartText wrongSalt = new("startWrongSalt",
        "The server refuses this game: \"signSalt\" in its settings isn't the server's. Your game is safe on this computer.");

    public static readonly StartText noTexts =
        new("startNoTexts", "Some of the game's texts are missing. Installing it anew brings them back.");

    private static readonly Shared<List<StartText>> _waiting = new(static () => []);

    public static void add(StartText notice)
    {
        if (!_waiting.value.Contains(notice))
            _waiting.value.Add(notice);
    }

    /// <summary>All that has not been said yet, or an empty text.</summary>
    public static string take()
    {
        var text = string.Join('\n', _waiting.value.Select(static x => x.read()));
        _waiting.value.Clear();
        return text;
    }
}
