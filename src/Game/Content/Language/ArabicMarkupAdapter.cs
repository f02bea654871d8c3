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
        var root = new Region("", "");
        var open = new Stack<(string Name, Region Region)>([("", root)]);
        var done = 0;
        foreach (Match tag in AnyTag.Matches(text))
        {
            var (isClosing, name) = (tag.Groups[1].Length > 0, tag.Groups[2].Value);
            open.Peek().Region.AddRun(text[done..tag.Index]);
            done = tag.Index + tag.Length;
            if (isClosing)
            {
                if (open.Count == 1 || !string.Equals(open.Peek().Name, name, StringComparison.OrdinalIgnoreCase))
                    return null;
                open.Pop().Region.Closing = tag.Value;
            }
            else if (name == "br")
            {
                open.Peek().Region.Parts.Add(tag.Value);
            }
            else
            {
                var region = new Region(tag.Value, "");
                open.Peek().Region.Parts.Add(region);
                open.Push((name, region));
            }
        }
        if (open.Count > 1)
            return null;
        root.AddRun(text[done..]);
        var turned = new StringBuilder(text.Length);
        root.Write(turned, tags);
        return turned.ToString();
    }

    /// <summary>What stands between two tags: turned runs and breaks as texts, and other regions.</summary>
    sealed class Region(string opening, string closing)
    {
        public string Closing { get; set; } = closing;

        public List<object> Parts { get; } = [];

        public void AddRun(string run)
        {
            if (run.Length > 0)
                Parts.Add(ArabicTextAdapter.Transform(run));
        }

        public void Write(StringBuilder output, List<PlacedTag>? tags)
        {
            Write(opening, output, tags);
            for (var i = Parts.Count - 1; i >= 0; i--)
            {
                if (Parts[i] is Region inner)
                    inner.Write(output, tags);
                else
                    output.Append((string)Parts[i]);
            }
            Write(Closing, output, tags);
        }

        static void Write(string tag, StringBuilder output, List<PlacedTag>? tags)
        {
            if (tag.Length == 0)
                return;
            tags?.Add(new PlacedTag(tag, output.Length));
            output.Append(tag);
        }
    }
}
