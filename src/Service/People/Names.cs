namespace Kelvarn.Service.People;

using System.Globalization;
using Miravoll.Utility;

/// <summary>Invents names as players choose them.</summary>
sealed class Names
{
    const int Longest = 12;

    readonly Dictionary<string, string[]> words = Sources.Rows("names.tsv").ToDictionary(row => row[0], row => row[1].Split(' '));
    readonly HashSet<string> taken = [];

    /// <param name="language">Two letters, such as "en".</param>
    public string Invent(QVRandom random, string language)
    {
        while (true)
        {
            // Many players everywhere call themselves something English.
            var name = Try(random, random.Value < 0.3f || !words.ContainsKey($"{language}.first") ? "en" : language);
            if (new StringInfo(name).LengthInTextElements is >= 3 and <= Longest && taken.Add(name))
                return name;
        }
    }

    string Try(QVRandom random, string language)
    {
        var (first, trait, thing) = (Pick("first"), Pick("trait"), Pick("thing"));
        // Where an adjective has a gender, only things take one, and people a title that suits everybody.
        var title = words.ContainsKey($"{language}.title") ? Pick("title") : trait;
        var number = random.Range(1, 100).ToString(CultureInfo.InvariantCulture);
        return random.Range(0, 9) switch
        {
            0 => first,
            1 => first + number,
            2 => trait + thing,
            3 => $"{trait} {thing}",
            4 => thing.ToLowerInvariant() + number,
            5 => $"{first} {thing[..1]}.",
            6 => $"{first.ToLowerInvariant()}_{thing.ToLowerInvariant()}",
            7 => thing,
            _ => $"{title} {first}",
        };

        string Pick(string kind)
        {
            var all = words[$"{language}.{kind}"];
            return all[random.Range(0, all.Length)];
        }
    }
}
