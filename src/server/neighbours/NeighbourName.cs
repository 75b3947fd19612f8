namespace Velmora.Server.Neighbours;

/// <summary>A neighbour's name in the languages of the game.</summary>
/// <param name="faces">The built-in pictures of people that suit it, a digit for each.</param>
public sealed record NeighbourName(string english, string russian, string faces = "")
{
    private const int HOUSES_A_NAME = 12;
    private const string WOMEN = "23589";
    private const string MEN = "467";

    /// <summary>Every name that there is. Stores rely on the order: words may be spelled anew, but not added, moved or removed.</summary>
    public static List<NeighbourName> createAll() => surnames.SelectMany(static surname => titles.Select(title => title.before(surname)))
        .Concat(firstNames.SelectMany(static name => (name.isWoman ? womensAges : mensAges).Select(age => age.before(name.name))))
        .Concat(firstNames.SelectMany(static (one, at) => Enumerable.Range(0, HOUSES_A_NAME)
            .Select(house => one.name.from(1 + house * 4 + at % 4) with { faces = one.isWoman ? WOMEN : MEN })))
        .ToList();

    private static List<NeighbourName> titles => read("""
        Mr=Мистер=67 Mrs=Миссис=2589 Miss=Мисс=3589 Granny=Бабушка=2 Grandpa=Дедушка=7 Auntie=Тётушка=2589 Uncle=Дядюшка=67
        Dr=Доктор=256789 Captain=Капитан=256789 Nurse=Нянюшка=2589
        """);

    private static List<NeighbourName> mensAges => read("Old=Старина=7 Young=Юный=46 Little=Малыш=4 Cousin=Кузен=46");

    private static List<NeighbourName> womensAges => read("Old=Мудрая=2 Young=Юная=3589 Little=Малышка=3 Cousin=Кузина=3589");

    private static List<NeighbourName> surnames => read("""
        Thimble=Напёрсток Bobbin=Катушка Pudding=Пудинг Teasel=Ворсянка Marrow=Кабачок Crumpet=Оладушек Doily=Салфетка Fennel=Фенхель
        Gable=Флюгер Hedges=Плетень Inkwell=Чернилка Jamjar=Варенье Kettle=Чайник Lantern=Фонарик Muffin=Кексик Nettle=Крапива
        Oatcake=Коврижка Parsnip=Пастернак Quince=Айва Radish=Редиска Saucer=Блюдце Tassel=Кисточка Umber=Охра Velvet=Бархат
        Wicket=Калитка Yarrow=Зверобой Acorn=Жёлудь Bramble=Ежевика Clover=Клевер Dimple=Ямочка Ember=Уголёк Ferns=Лютик
        Gingham=Ситец Hazel=Орешник Ivy=Плющ Juniper=Вереск Kipper=Селёдка Ladle=Поварёшка Mitten=Варежка Nutmeg=Мускат
        Orchard=Садик Pebble=Камешек Quill=Пёрышко Rhubarb=Ревень Sorrel=Щавель Trellis=Беседка Waffle=Вафля Whisk=Венчик
        Apron=Фартук Button=Пуговка Candle=Свечка Damson=Слива Eaves=Карниз Flannel=Фланель Gooseby=Гусёнок Hamper=Корзинка
        Larder=Кладовка Mallow=Мальва Noodle=Лапша Pickle=Огурчик Plover=Кулик Ribbon=Ленточка Scone=Булочка Tinker=Жестянка
        Toffee=Ириска Turnip=Репка Walnut=Орешек Willow=Ива Biscuit=Печенье Cobble=Брусчатка Custard=Суфле Dapple=Яблочко
        Furrow=Бороздка Gusset=Клинышек Lintel=Порожек Pepper=Перчик Puddle=Лужица Russet=Рыжик Shingle=Черепица Sprout=Росток
        """);

    private static List<(NeighbourName name, bool isWoman)> firstNames => read("""
        Barnaby=Барнаби Pip=Пип Mabel=Мэйбл* Otto=Отто Winnie=Винни* Alfie=Алфи Dot=Дот* Rufus=Руфус Tilly=Тилли* Hugo=Хьюго
        Hattie=Хэтти* Ned=Нед Flossie=Флосси* Gus=Гас Elsie=Элси* Monty=Монти Posy=Поузи* Wilf=Уилф Nell=Нелл* Bertie=Берти
        Cleo=Клео* Ozzie=Оззи Maud=Мод* Percy=Перси Effie=Эффи* Silas=Сайлас Bea=Беа* Toby=Тоби Ida=Ида* Lenny=Ленни Polly=Полли*
        Stan=Стэн Minnie=Минни* Archie=Арчи Greta=Грета* Jasper=Джаспер Lottie=Лотти* Milo=Майло Nora=Нора* Ollie=Олли Peggy=Пегги*
        Rollo=Ролло Sadie=Сэди* Teddy=Тедди Una=Уна* Vince=Винс Wanda=Ванда* Ziggy=Зигги
        """).ConvertAll(static name => (name with { russian = name.russian.TrimEnd('*') }, name.russian.EndsWith('*')));

    private static List<NeighbourName> read(string words) => words
        .Split([' ', '\n', '\r'], StringSplitOptions.RemoveEmptyEntries)
        .Select(static word => word.Split('='))
        .Select(static parts => new NeighbourName(parts[0], parts[1], parts.Length > 2 ? parts[2] : "")).ToList();

    private NeighbourName before(NeighbourName name) => new($"{english} {name.english}", $"{russian} {name.russian}", faces);

    // A number never stands alone on a second line.
    private NeighbourName from(int house) => new($"{english} from No.\u00A0{house}", $"{russian} из дома\u00A0{house}");
}
