namespace Velmora.Server.Neighbours;

/// <summary>The townsfolk who take the places that no player takes. They are the same on every server.</summary>
public static class Neighbourhood
{
    /// <summary>How many built-in pictures of people there are.</summary>
    public const int AVATARS = 12;

    /// <summary>The language in which they have names of their own, as saves call it; in all others they go by the English ones.</summary>
    public const string RUSSIAN = "Russian";

    private const ulong SEED = 9;

    /// <summary>Their pictures suit everybody.</summary>
    private static readonly int[] _animals = [0, 1, 10, 11];

    private static readonly List<(Person person, NeighbourName name)> _register = createAll();
    private static readonly IReadOnlyList<Person> _all = _register.ConvertAll(static one => one.person);
    private static readonly IReadOnlyDictionary<string, (Person person, NeighbourName name)> _byId =
        _register.ToDictionary(static one => one.person.id);

    public static int COUNT => _all.Count;

    public static Person get(int index) => _all[index];

    /// <summary>The neighbour with that id; null for a player's id.</summary>
    public static Person? find(string id) => _byId.GetValueOrDefault(id).person;

    /// <summary>A neighbour as somebody knows them who plays in that language.</summary>
    public static Person translate(Person neighbour, string language) =>
        language == RUSSIAN ? neighbour with { name = _byId[neighbour.id].name.russian } : neighbour;

    /// <summary>So many different neighbours: always the same for a seed, and a longer list begins with the shorter.</summary>
    public static List<Person> pick(long seed, int count)
    {
        var chance = new Chance(unchecked((ulong)seed));
        var picked = new List<Person>();
        while (picked.Count < Math.Min(count, COUNT))
            if (chance.pick(_all) is var person && !picked.Contains(person))
                picked.Add(person);
        return picked;
    }

    // Stores refer to neighbours by their ids, which follow from the order and the seed: neither may change.
    private static List<(Person person, NeighbourName name)> createAll()
    {
        var chance = new Chance(SEED);
        var names = NeighbourName.createAll();
        chance.shuffle(names);
        return names.ConvertAll(
            name => (new Person(createId(chance), name.english, pickFace(name, chance.range(0, AVATARS)), isNeighbour: true), name));
    }

    private static int pickFace(NeighbourName name, int drawn) =>
        _animals.Contains(drawn) ? drawn : name.faces[drawn % name.faces.Length] - '0';

    private static string createId(Chance chance) => Guid.ParseExact($"{chance.next():x16}{chance.next():x16}", "N").ToString();
}
