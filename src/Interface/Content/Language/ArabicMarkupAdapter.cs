namespace Kelvarn.Content;

using System.Text;
using System.Text.RegularExpressions;

/// <summary>A tag and where it stands in the turned text.</summary>
public readonly record struct PlacedTag(string Text, int Position)
{
    public bool IsClosing => Text[1] == '/';
}

/// <summary>
/// Turns texts with tags round for reading from the right: the runs change places, each tagged region keeps its tags around it.
/// A number that goes on behind a tag stays whole.
/// </summary>
public static partial class ArabicMarkupAdapter
{
    [GeneratedRegex(@"<(/?)\b(\w+)\b[^>]*>")]
    private static partial Regex AnyTag { get; }

    public static bool ContainsMarkupTags(string text)
    {
        foreach (var tag in AnyTag.EnumerateMatches(text))
        {
            if (text[tag.Index + 1] != '/')
                return true;
        }
        return false;
    }

    /// <summary>None when the tags are not well nested. Tags are added to the list in the order of the result.</summary>
    public static string? TransformTextWithMarkup(string text, List<PlacedTag>? tags = null)
    {
        var region = new Region(null, "", "");
        var runs = new Runs();
        var done = 0;
        foreach (Match tag in AnyTag.Matches(text))
        {
            var (isClosing, name) = (tag.Groups[1].Length > 0, tag.Groups[2].Value);
            runs.Add(region, text[done..tag.Index]);
            done = tag.Index + tag.Length;
            if (isClosing)
            {
                if (region.Outer is null || !string.Equals(region.Name, name, StringComparison.OrdinalIgnoreCase))
                    return null;
                region.Closing = tag.Value;
                region = region.Outer;
            }
            else if (name == "br")
            {
                runs.AddBreak(region, tag.Value);
            }
            else
            {
                region = new Region(region, name, tag.Value);
            }
        }
        if (region.Outer is not null)
            return null;
        runs.Add(region, text[done..]);
        return runs.Write(region, tags);
    }

    /// <summary>What stands between two tags that belong together.</summary>
    sealed class Region(Region? outer, string name, string opening)
    {
        public Region? Outer => outer;

        public string Name => name;

        public string Opening => opening;

        public string Closing { get; set; } = "";

        public bool IsWithin(Region other) => this == other || outer?.IsWithin(other) == true;
    }

    /// <summary>The texts between the tags, in the order in which they are read.</summary>
    sealed class Runs
    {
        // What lies in one list is read from the left.
        readonly List<List<(Region Region, string Text)>> all = [];
        bool canGoOn;

        public void Add(Region region, string run)
        {
            if (run.Length == 0)
                return;
            if (canGoOn && GoesOnWith(run, out var start))
            {
                PartLast();
                var end = ArabicTextAdapter.ContainsArabic(run) ? EndOfFirstWord(run, start) : run.TrimEnd().Length;
                all[^1].Add((region, run[..end]));
                run = run[end..];
            }
            if (ArabicTextAdapter.ContainsArabic(run))
            {
                all.Add([(region, run)]);
            }
            else
            {
                // The words stay as they are, and what parts them from their neighbours changes sides.
                var words = run.Trim();
                var before = run.Length - run.TrimStart().Length;
                foreach (var part in new[] { run[..before], words, run[(before + words.Length)..] })
                {
                    if (part.Length > 0)
                        all.Add([(region, part)]);
                }
            }
            canGoOn = true;
        }

        public void AddBreak(Region region, string tag)
        {
            all.Add([(region, tag)]);
            canGoOn = false;
        }

        public string Write(Region root, List<PlacedTag>? tags)
        {
            var output = new StringBuilder();
            var current = root;
            foreach (var (region, text) in all.AsEnumerable().Reverse().SelectMany(together => together))
            {
                Enter(region);
                output.Append(ArabicTextAdapter.Transform(text));
            }
            Enter(root);
            return output.ToString();

            void Enter(Region region)
            {
                for (; !region.IsWithin(current); current = current.Outer!)
                    WriteTag(current.Closing);
                if (region == current)
                    return;
                Enter(region.Outer!);
                WriteTag(region.Opening);
                current = region;
            }

            void WriteTag(string tag)
            {
                tags?.Add(new PlacedTag(tag, output.Length));
                output.Append(tag);
            }
        }

        /// <summary>Whether a number or a Latin word can go on with this character behind a tag.</summary>
        static bool GoesOn(char character) =>
            character is '/' or '%' or '+' or '-' || char.IsLetterOrDigit(character) && !ArabicTextAdapter.IsArabic(character);

        static bool IsInWord(char character) =>
            !char.IsWhiteSpace(character) && character is not ('(' or ')') && !ArabicTextAdapter.IsArabic(character);

        /// <summary>Whether this run belongs to the last one: 1.5K, but also the 3s of 5m 3s.</summary>
        /// <param name="start">Where its first word begins.</param>
        bool GoesOnWith(string run, out int start)
        {
            var last = all[^1][^1].Text[^1];
            start = run.Length > 1 && run[0] == ' ' && char.IsLetter(last) && char.IsAsciiDigit(run[1]) ? 1 : 0;
            return GoesOn(last) && GoesOn(run[start]);
        }

        static int EndOfFirstWord(string run, int start)
        {
            var end = start;
            while (end < run.Length && IsInWord(run[end]))
                end++;
            // A point or a comma after it belongs to the sentence.
            while (!GoesOn(run[end - 1]))
                end--;
            return end;
        }

        /// <summary>Parts the last word from the Arabic ones before it.</summary>
        void PartLast()
        {
            var (region, run) = all[^1][^1];
            if (!ArabicTextAdapter.ContainsArabic(run))
                return;
            var start = run.Length;
            while (start > 0 && IsInWord(run[start - 1]))
                start--;
            while (!GoesOn(run[start]))
                start++;
            all[^1][^1] = (region, run[..start]);
            all.Add([(region, run[start..])]);
        }
    }
}
