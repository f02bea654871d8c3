/*
 * Compares the game's own reader of MessagePack with the library, in time and memory. All sides
 * read the document that Troops builds, and build it during preparation, so making it isn't
 * measured. The library reads it once into plain objects, as a general reader does, and once into
 * Troop, where the types are known beforehand.
 */
namespace Kelvarn.Bench;

using global::MessagePack;

/// <summary>A tuning document of 1 MB, read as the game reads all its tables.</summary>
public sealed class MessagePackReading : ISubject
{
    const string peer = "MessagePack for C# into objects";

    public IEnumerable<Measurement> Measurements =>
    [
        Measurement.Time("messagepack-read", Read, peer, ReadByPeer),
        Measurement.Allocation("messagepack-read-memory", Read, peer, ReadByPeer),
        Measurement.Time("messagepack-read-typed", Read, "MessagePack for C# into a class of its own", ReadTypedByPeer),
    ];

    static Action Read()
    {
        var document = Troops();
        // One reader serves all calls, so whatever it keeps between them is not paid for again;
        // Setup has to give it the document before each Parse.
        var reader = new MsgPackReader();
        return () =>
        {
            reader.Setup(document);
            reader.Parse();
        };
    }

    static Action ReadByPeer()
    {
        var document = Troops();
        return () => MessagePackSerializer.Deserialize<object>(document);
    }

    static Action ReadTypedByPeer()
    {
        var document = Troops();
        return () => MessagePackSerializer.Deserialize<Dictionary<string, Troop>>(document);
    }

    /// <summary>Rows as a table of units has them: names that repeat, numbers that don't, a price of several parts.</summary>
    static byte[] Troops()
    {
        string[] kinds = ["infantry", "vehicle", "aircraft", "artillery"];
        // A fixed seed gives each reader the same document. The values are drawn in the order of
        // the entries, so a new draw in between changes all that follow.
        var random = new Random(1);
        var rows = new Dictionary<string, object?>();
        for (var i = 0; i < 2850; i++)
        {
            var kind = kinds[i % kinds.Length];
            // The kinds take turns and the number rises after each round: rows 0 to 3 end in _1,
            // row 4 is infantry_2 and the last, row 2849, is vehicle_713. The 4 must match the
            // count of kinds, or keys would repeat and overwrite rows.
            rows[$"{kind}_{i / 4 + 1}"] = new Dictionary<string, object?>
            {
                ["Troop_Type"] = kind,
                ["Faction"] = i % 3 == 0 ? "arden_legion" : "free_coast",
                ["Title"] = $"TROOP_{i}_TITLE",
                ["Description"] = $"TROOP_{i}_DESCRIPTION",
                ["Prefab"] = $"Troops/{kind}/{kind}_{i % 40}",
                ["Tier"] = i % 10,
                ["Level"] = i / 4 + 1,
                ["Health"] = random.Next(100, 100000),
                ["Damage"] = random.NextSingle() * 500,
                ["Fire_Rate_Min"] = random.NextSingle(),
                ["Fire_Rate_Max"] = 1 + random.NextSingle(),
                ["Range"] = 4.5,
                ["Speed"] = random.NextDouble(),
                ["Power"] = random.Next(),
                ["Train_Time"] = random.Next(60, 40000),
                ["Is_Flying"] = kind == "aircraft",
                ["Special_Ability"] = null,
                ["Cost"] = new Dictionary<string, object?>
                {
                    ["steel"] = random.Next(100, 100000),
                    ["fuel"] = random.Next(100, 100000),
                    ["food"] = random.Next(10, 1000),
                },
                ["Sizes"] = new object[] { 1, 2, i % 7 },
            };
        }
        return MessagePackSerializer.Serialize<object>(rows);
    }

    /// <summary>
    /// The property names are the keys of the document, so they must be spelled as in Troops,
    /// underscores included; a key without a partner would be skipped and its value lost.
    /// Special_Ability may be null because each row has it so.
    /// </summary>
    [MessagePackObject(keyAsPropertyName: true)]
    public sealed record Troop(
        string Troop_Type, string Faction, string Title, string Description, string Prefab, int Tier, int Level, int Health,
        float Damage, float Fire_Rate_Min, float Fire_Rate_Max, double Range, double Speed, int Power, int Train_Time,
        bool Is_Flying, string? Special_Ability, Dictionary<string, int> Cost, int[] Sizes);
}
