using System.Diagnostics.CodeAnalysis;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Velmora.Game.Core.Constants;
using Velmora.Game.Core.Json;
using Xunit;

namespace Velmora.Tests.Game.Core.Json;

public class JsonMapperTests
{
    public enum Currency
    {
        NONE = 0,
        COINS = 1,
        CRYSTALS = 2,
    }

    public class Base
    {
        public int version;
        public string? name = "base";
    }

    public class Inner
    {
        public int a = 1;
        public int b = 2;
    }

    [SuppressMessage("Style", "IDE1006", Justification = "The members test the rules for names.")]
    public class Record : Base
    {
        private int _doubled;

        public int number = 7;
        public int Number = 8;
        public bool flag = true;
        public float share;
        public Currency currency;
        public List<int> list = [5];
        public Dictionary<Currency, float> byCurrency = new() { [Currency.COINS] = 1, [Currency.CRYSTALS] = 1 };
        public Dictionary<int, string?> byNumber = [];
        public Inner? inner = new();
        public List<int>? late;
        public JRaw? raw;
        [OmitNull] public int? optional;
        [OmitNull] public int sturdy = 3;
        [JsonProperty("old")] public string? renamed;
        [JsonIgnore] public int hidden = 9;
        [JsonProperty] private int _kept = 4;

        public int doubled { get => _doubled; set => _doubled = value * 2; }
        public int computed => number * 10;

        public int kept() => _kept;
    }

    public class Tolerant
    {
        public int good;
        public int bad = 5;
        public string? text;
    }

    private static Record read(string text) => JsonMapper.read<Record>(text);

    [Fact]
    public void keysFindTheirMembers()
    {
        var record = read("""{"NUMBER":1,"Flag":false,"unknown":{"x":[1]},"old":"o","renamed":"r","hidden":1,"_kept":6,"computed":1}""");
        Assert.Equal((1, 8), (record.number, record.Number));
        Assert.False(record.flag);
        Assert.Equal("o", record.renamed);
        Assert.Equal(9, record.hidden);
        Assert.Equal(6, record.kept());

        var exact = read("""{"number":1,"Number":2}""");
        Assert.Equal((1, 2), (exact.number, exact.Number));
    }

    [Fact]
    public void whatTheConstructorMadeIsFilledInPlace()
    {
        var record = read("""
            {"list":[6,7],"byCurrency":{"COINS":2.5,"2":3},"byNumber":{"12":"x"},"inner":{"b":4},"late":[1],"doubled":4}
            """);
        Assert.Equal([5, 6, 7], record.list);
        Assert.Equal(2.5f, record.byCurrency[Currency.COINS]);
        Assert.Equal(3f, record.byCurrency[Currency.CRYSTALS]);
        Assert.Equal("x", record.byNumber[12]);
        Assert.Equal((1, 4), (record.inner!.a, record.inner.b));
        Assert.Equal([1], record.late);
        Assert.Equal(8, record.doubled);
    }

    [Fact]
    public void nullEmptiesOnlyWhatMayBeAbsent()
    {
        var record = read("""{"name":null,"inner":null,"list":null,"sturdy":null,"optional":null}""");
        Assert.Null(record.name);
        Assert.Null(record.inner);
        Assert.Equal([5], record.list);
        Assert.Equal(3, record.sturdy);
        Assert.Null(record.optional);
    }

    [Theory]
    [InlineData("""{"number":null}""")]
    [InlineData("""{"flag":null}""")]
    [InlineData("""{"currency":null}""")]
    [InlineData("""{"currency":"DOLLARS"}""")]
    [InlineData("""{"number":"seven"}""")]
    [InlineData("""{"number":2.5}""")]
    [InlineData("""{"number":3000000000}""")]
    [InlineData("""{"list":{"0":1}}""")]
    [InlineData("""{"inner":[1]}""")]
    [InlineData("""{"number":1""")]
    [InlineData("""{"number":1} {"number":2}""")]
    [InlineData("""null""")]
    [InlineData("")]
    public void faultyTextIsAnError(string text)
    {
        Assert.ThrowsAny<JsonException>(() => read(text));
    }

    [Fact]
    public void aNumberOutOfRangeIsTheSameErrorInAParsedText()
    {
        Assert.ThrowsAny<JsonException>(() => JsonMapper.read<Record>(JsonMapper.parse("""{"number":1e99}""")));
    }

    [Fact]
    public void deepNestingIsAnErrorNotACrash()
    {
        var deep = new string('[', 100_000);
        Assert.ThrowsAny<JsonException>(() => JsonMapper.parse(deep));
        Assert.ThrowsAny<JsonException>(() => read($$"""{"unknown":{{deep}}"""));
        Assert.ThrowsAny<JsonException>(() => read($$"""{"raw":{{deep}}"""));
    }

    [Theory]
    [InlineData("2", Currency.CRYSTALS)]
    [InlineData("\"CRYSTALS\"", Currency.CRYSTALS)]
    [InlineData("\"crystals\"", Currency.CRYSTALS)]
    [InlineData("\"2\"", Currency.CRYSTALS)]
    [InlineData("77", (Currency)77)]
    public void enumerationsAreReadByNumberOrName(string value, Currency expected)
    {
        Assert.Equal(expected, read($$"""{"currency":{{value}}}""").currency);
    }

    [Fact]
    public void recordsAreWrittenAsStoredFilesExpectThem()
    {
        // Own members before inherited ones, fields before properties, each as declared.
        var record = new Record { currency = Currency.CRYSTALS, share = 0.25f, raw = new JRaw("{\"a\": 1}") };
        var expected =
            """{"number":7,"Number":8,"flag":true,"share":0.25,"currency":2,"list":[5],"byCurrency":{"COINS":1.0,"CRYSTALS":1.0},"""
            + """ "byNumber":{},"inner":{"a":1,"b":2},"late":null,"raw":{"a": 1},"sturdy":3,"old":null,"_kept":4,"""
            + """ "version":0,"name":"base","doubled":0,"computed":70}""";
        Assert.Equal(expected.Replace(", ", ","), JsonMapper.write(record));
    }

    [Fact]
    public void textsAreNeverTakenForDates()
    {
        const string DATE = "2024-05-06T07:08:09.1234567+02:00";
        Assert.Equal(DATE, read($$"""{"name":"{{DATE}}"}""").name);
        Assert.Equal(DATE, (string?)JsonMapper.parse($$"""{"name":"{{DATE}}"}""")["name"]);
        Assert.Equal(DATE, JsonMapper.read<Record>(JsonMapper.parse($$"""{"name":"{{DATE}}"}""")).name);
        Assert.Equal($$$"""{"d":"{{{DATE}}}"}""", (string?)read($$$"""{"raw":{"d":"{{{DATE}}}"}}""").raw);

        var moment = new DateTimeOffset(2024, 5, 6, 7, 8, 9, TimeSpan.FromHours(2));
        Assert.Equal(moment, JsonMapper.read<DateTimeOffset>(JsonMapper.write(moment)));
    }

    [Fact]
    public void numbersAsMapKeysKeepTheirTextAndOrder()
    {
        var map = new Dictionary<float, int> { [0.75f] = 1, [0.25f] = 2 };
        Assert.Equal("""{"0.75":1,"0.25":2}""", JsonMapper.write(map));
        Assert.Equal(map, JsonMapper.read<Dictionary<float, int>>(JsonMapper.write(map)));
        Assert.Equal([30, 4, 10], JsonMapper.read<Dictionary<int, int>>("""{"30":1,"4":2,"10":3}""").Keys);
    }

    [Fact]
    public void aTolerantReaderLosesTheMemberNotTheRecord()
    {
        var record = JsonConvert.DeserializeObject<Tolerant>(
            """{"bad":"x","good":3,"text":"t"}""", ApplicationConstants.jsonSerializerSettings)!;
        Assert.Equal((3, 5, "t"), (record.good, record.bad, record.text));
        Assert.Equal("""{"good":0,"bad":5}""", JsonConvert.SerializeObject(new Tolerant(), ApplicationConstants.jsonSerializerSettings));
    }

    [Fact]
    public void aCopySharesNothing()
    {
        var source = new Record();
        var copy = (Record)JsonMapper.copy<Base>(source);
        copy.inner!.a = 100;
        Assert.Equal(1, source.inner!.a);
        Assert.Equal(JsonMapper.write(source), JsonMapper.write(JsonMapper.copy(source)));
    }

    private sealed class AnimalConverter : DeclaredTypeConverter<Animal>
    {
        protected override Animal? readRecord(JObject json) => (string?)json["kind"] switch
        {
            "cat" => JsonMapper.read<Cat>(json),
            _ => null,
        };
    }

    public class Animal
    {
        public string? kind;
    }

    public class Cat : Animal
    {
        public int lives = 9;
    }

    [Fact]
    public void theClassOfARecordCanComeFromItsContent()
    {
        var animals = JsonMapper.read<List<Animal?>>(
            """[{"kind":"cat","lives":8},{"kind":"dog"},null]""", new AnimalConverter());
        Assert.Equal(8, Assert.IsType<Cat>(animals[0]).lives);
        Assert.Equal([null, null], animals[1..]);
        Assert.Equal("""[{"lives":8,"kind":"cat"}]""", JsonConvert.SerializeObject(
            animals[..1], JsonMapper.createSettings(new AnimalConverter())));
        Assert.ThrowsAny<JsonException>(() => JsonMapper.read<List<Animal?>>("[7]", new AnimalConverter()));
    }
}
