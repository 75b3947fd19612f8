namespace Velmora.Server.Neighbours;

/// <summary>The townsfolk who take the places that no player takes. They are the same on every server.</summary>
public static class Neighbourhood
{
    /// <summary>How many built-in pictures of people there are.</summary>
    public const int AVATARS = 12;

    private const ulong SEED = 9;
    private const int HOUSES_A_NAME = 12;

    private static readonly IReadOnlyList<Person> _all = [.. createAll()];
    private static readonly IReadOnlyDictionary<string, Person> _byId = _all.ToDictionary(static person => person.id);

    public static int COUNT => _all.Count;

    private static string[] titles => ["Mr", "Mrs", "Miss", "Granny", "Grandpa", "Auntie", "Uncle", "Dr", "Captain", "Nurse"];

    private static string[] ages => ["Old", "Young", "Little", "Cousin"];

    private static string[] surnames => """
        Thimble Bobbin Pudding Teasel Marrow Crumpet Doily Fennel Gable Hedges Inkwell Jamjar Kettle Lantern Muffin Nettle
        Oatcake Parsnip Quince Radish Saucer Tassel Umber Velvet Wicket Yarrow Acorn Bramble Clover Dimple Ember Ferns
        Gingham Hazel Ivy Juniper Kipper Ladle Mitten Nutmeg Orchard Pebble Quill Rhubarb Sorrel Trellis Waffle Whisk
        Apron Button Candle Damson Eaves Flannel Gooseby Hamper Larder Mallow Noodle Pickle Plover Ribbon Scone Tinker
        Toffee Turnip Walnut Willow Biscuit Cobble Custard Dapple Furrow Gusset Lintel Pepper Puddle Russet Shingle Sprout
        """.Split([' ', '\n', '\r'], StringSplitOptions.RemoveEmptyEntries);

    private static string[] firstNames => """
        Barnaby Pip Mabel Otto Winnie Alfie Dot Rufus Tilly Hugo Hattie Ned Flossie Gus Elsie Monty Posy Wilf Nell Bertie
        Cleo Ozzie Maud Percy Effie Silas Bea Toby Ida Lenny Polly Stan Minnie Archie Greta Jasper Lottie Milo Nora Ollie
        Peggy Rollo Sadie Teddy Una Vince Wanda Ziggy
        """.Split([' ', '\n', '\r'], StringSplitOptions.RemoveEmptyEntries);

    public static Person get(int index) => _all[index];

    /// <summary>The neighbour with that id; null for a player's id.</summary>
    public static Person? find(string id) => _byId.GetValueOrDefault(id);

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
    private static IEnumerable<Person> createAll()
    {
        var chance = new Chance(SEED);
        var names = surnames.SelectMany(static surname => titles.Select(title => $"{title} {surname}"))
            .Concat(firstNames.SelectMany(static name => ages.Select(age => $"{age} {name}")))
            .Concat(firstNames.SelectMany(static (name, at) =>
                Enumerable.Range(0, HOUSES_A_NAME).Select(house => $"{name} from No. {1 + house * 4 + at % 4}")))
            .ToList();
        chance.shuffle(names);
        return names.Select(name => new Person(createId(chance), name, chance.range(0, AVATARS), isNeighbour: true));
    }

    private static string createId(Chance chance) => Guid.ParseExact($"{chance.next():x16}{chance.next():x16}", "N").ToString();
}
