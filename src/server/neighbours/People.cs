using Velmora.Server.Store;

namespace Velmora.Server.Neighbours;

/// <summary>Players and neighbours as the sender of a request may see them: nobody learns another's device id.</summary>
public sealed class People(CommandRequest request)
{
    private const int LONGEST_NAME = 24;

    private string? _language;

    private Database database => request.database;

    /// <summary>Whether the asker plays in Russian, in which the town has names of its own.</summary>
    public bool playsInRussian => language == Neighbourhood.RUSSIAN;

    private string language => _language ??= database.find("""
        SELECT CASE WHEN json_valid(progress) THEN CAST(json_extract(progress, '$.settings.language') AS TEXT) END AS language
        FROM account WHERE player_id = @0
        """, request.playerId)?.text("language") ?? "";

    /// <summary>Whether others know somebody by this id, so that it must let nobody in.</summary>
    public static bool isPublicId(Database database, string id) =>
        Neighbourhood.find(id) != null || database.find("SELECT 1 AS found FROM public_id WHERE public_id = @0", id) != null;

    /// <param name="id">A player's or a neighbour's id.</param>
    public Person describe(string id)
    {
        if (Neighbourhood.find(id) is { } neighbour)
            return introduce(neighbour);
        var row = database.find("""
            SELECT (SELECT MIN(user_id) FROM user WHERE account_id = account.id) AS user_id,
              CASE WHEN json_valid(progress) THEN CAST(json_extract(progress, '$.name') AS TEXT) END AS name,
              CASE WHEN json_valid(progress) THEN CAST(json_extract(progress, '$.avatarId') AS INTEGER) & 255 END AS avatar
            FROM account WHERE player_id = @0
            """, id);
        var name = row?.text("name") is { Length: > 0 } chosen
            ? chosen[..Math.Min(chosen.Length, LONGEST_NAME)].toOneLine()
            : $"{(playsInRussian ? "Игрок" : "Player")} {Accounts.User.toShortId(row?.number("user_id") ?? 0)}";
        return new Person(shownId(id), name, row?.number("avatar") ?? 0, isNeighbour: false);
    }

    /// <summary>A neighbour under the name by which the asker knows them.</summary>
    public Person introduce(Person neighbour) => Neighbourhood.translate(neighbour, language);

    /// <summary>The id under which the asker knows a player or a neighbour.</summary>
    public string shownId(string id) => id == request.playerId ? request.deviceId : Neighbourhood.find(id) != null ? id : publicIdOf(id);

    /// <summary>The id under which everybody else knows a player.</summary>
    public string publicIdOf(string playerId)
    {
        if (database.find("SELECT public_id FROM public_id WHERE player_id = @0 ORDER BY rowid LIMIT 1", playerId) is { } known)
            return known.text("public_id")!;
        var created = Guid.NewGuid().ToString();
        database.run("INSERT INTO public_id (player_id, public_id) VALUES (@0, @1)", playerId, created);
        return created;
    }

    /// <summary>The player or the neighbour behind an id that the asker was shown; null for any other.</summary>
    public string? resolve(string shownId) => request.accounts.areOfSamePlayer(request.deviceId, shownId) ? request.playerId
        : Neighbourhood.find(shownId) != null ? shownId
        : database.find("SELECT player_id FROM public_id WHERE public_id = @0", shownId)?.text("player_id");
}
