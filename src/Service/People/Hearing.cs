namespace Kelvarn.Service.People;

using System.Globalization;
using System.Text.RegularExpressions;

/// <summary>What people make of a line that a player has written.</summary>
/// <param name="Language">Two letters; nothing when the line doesn't tell.</param>
/// <param name="Occasion">As <see cref="Remarks"/> has it.</param>
/// <param name="Place">The place of the map that it names.</param>
public sealed partial record Hearing(string? Language, string Occasion, (int X, int Y)? Place)
{
    /// <summary>Beginnings of words by which a subject is known. The first that is found counts.</summary>
    static readonly (string Occasion, string[] Words)[] subjects =
    [
        ("oil", ["oil", "refiner", "petróleo", "petroleo", "нефт", "نفط", "النفط"]),
        ("steel", ["steel", "acero", "acer", "сталь", "стали", "فولاذ", "الفولاذ", "صلب", "الصلب"]),
        ("silver", ["silver", "plata", "серебр", "فضة", "الفضة"]),
        ("hero", ["hero", "héroe", "heroe", "геро", "بطل", "أبطال", "الأبطال"]),
        ("fight",
        [
            "attack", "fight", "battle", "camp", "atac", "ataque", "batalla", "атак", "бой", "битв", "лагер", "هجوم", "معرك", "معسكر",
        ]),
        ("thanks", ["thank", "thx", "ty", "gracias", "спасибо", "спс", "благодар", "شكر"]),
        ("bye", ["bye", "night", "adiós", "adios", "chao", "пока", "спокойной", "وداع", "السلامة"]),
        ("laugh", ["haha", "lol", "jaja", "хаха", "ахах", "ههه", "😂", "🤣", "😆", "😄"]),
        ("hello",
        [
            "hello", "hi", "hey", "morning", "evening", "hola", "buenas", "buenos", "привет", "здравств", "добр", "مرحب", "أهل", "اهل",
            "سلام", "السلام",
        ]),
    ];

    static readonly string[] spanish =
    [
        "hola", "gracias", "buenas", "buenos", "que", "qué", "como", "cómo", "donde", "dónde", "para", "pero", "tengo", "necesito",
        "jaja", "el", "la", "los",
    ];

    public static Hearing Of(string text)
    {
        var words = Words().Matches(text.ToLowerInvariant()).Select(word => word.Value).ToList();
        (int, int)? place = Spot().Match(text) is { Success: true } spot
            ? (Read(spot.Groups[1]), Read(spot.Groups[2]))
            : null;
        var occasion = place is not null ? "place"
            : subjects.FirstOrDefault(subject => subject.Words.Any(known => words.Exists(word => Fits(word, known)))).Occasion
                ?? (text.AsSpan().ContainsAny('?', '؟') ? "question" : "talk");
        return new Hearing(LanguageOf(text, words), occasion, place);

        static int Read(Group digits) => int.Parse(digits.ValueSpan, CultureInfo.InvariantCulture);
    }

    /// <summary>Short ones have to be the whole word: "hi" is no "high".</summary>
    static bool Fits(string word, string known) =>
        known.Length <= 3 && char.IsAscii(known[0]) ? word == known : word.StartsWith(known, StringComparison.Ordinal);

    static string? LanguageOf(string text, List<string> words)
    {
        if (text.Any(letter => letter is >= 'Ѐ' and <= 'ӿ'))
            return "ru";
        if (text.Any(letter => letter is >= '؀' and <= 'ۿ'))
            return "ar";
        if (text.AsSpan().ContainsAny("¿¡ñ") || words.Exists(spanish.Contains))
            return "es";
        return words.Exists(word => word.Length > 2 && char.IsAsciiLetter(word[0])) ? "en" : null;
    }

    [GeneratedRegex(@"[\p{L}\p{M}]+|[\p{So}\p{Cs}]{2}")]
    private static partial Regex Words();

    [GeneratedRegex(@"(?<![\p{L}\p{N}])X:? ?([0-9]{1,4})(?:[, ](?:Y:? ?)?|Y:? ?)([0-9]{1,4})", RegexOptions.IgnoreCase)]
    private static partial Regex Spot();
}
