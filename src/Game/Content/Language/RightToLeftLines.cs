namespace Kelvarn.Content;

/// <summary>
/// Breaks a turned text into lines. Its first words stand at its right end, so lines are filled from there, each a well-formed piece of
/// markup of its own.
/// </summary>
public sealed class RightToLeftLines(List<PlacedTag> tags, Func<string, int> countLines)
{
    readonly List<string> open = [];
    int nextTag = tags.Count - 1;

    public string Break(string text)
    {
        if (countLines(text) < 2)
            return text;
        var pieces = Split(text);
        var tail = pieces[^1];
        Pass(tail);
        var (done, closing, allowed) = ("", "", 1);
        for (var i = pieces.Count - 2; i >= 0; i--)
        {
            var piece = pieces[i];
            Pass(piece);
            var candidate = piece + tail;
            var prefix = RequiredOpeningTags();
            var lines = countLines(done + Separator(done, candidate) + prefix + candidate.Trim() + closing);
            if (lines <= allowed)
            {
                tail = candidate;
                continue;
            }
            allowed = lines;
            done = done.Length == 0 ? prefix + tail.Trim() : done + Separator(done, tail) + prefix + tail.Trim() + closing;
            closing = string.Concat(open.AsEnumerable().Reverse());
            tail = piece;
        }
        return done + "\n" + tail.Trim() + closing;
    }

    static string Separator(string done, string next) => done.Length == 0 || next == "\n" ? "" : "\n";

    /// <summary>Going leftwards past a closing tag, one enters its region; past an opening tag, one leaves it.</summary>
    void Pass(string piece)
    {
        if (nextTag < 0 || piece != tags[nextTag].Text)
            return;
        if (tags[nextTag].IsClosing)
            open.Add(piece);
        else if (open.Count > 0)
            open.RemoveAt(open.Count - 1);
        nextTag--;
    }

    /// <summary>The tags left of here that are still open, in their order.</summary>
    string RequiredOpeningTags()
    {
        if (open.Count == 0)
            return "";
        var (required, depth) = ("", 0);
        for (var i = nextTag; i >= 0; i--)
        {
            if (tags[i].IsClosing)
                depth++;
            else if (depth > 0)
                depth--;
            else
                required = tags[i].Text + required;
        }
        return required;
    }

    List<string> Split(string text)
    {
        List<string> pieces = [];
        var done = 0;
        foreach (var tag in tags)
        {
            if (string.CompareOrdinal(text, tag.Position, tag.Text, 0, tag.Text.Length) == 0)
            {
                AddWords(pieces, text[done..tag.Position]);
                pieces.Add(tag.Text);
            }
            done = tag.Position + tag.Text.Length;
        }
        AddWords(pieces, text[done..]);
        return pieces;
    }

    /// <summary>Words with the spaces before them; a line feed is a piece of its own.</summary>
    static void AddWords(List<string> pieces, string text)
    {
        for (var start = 0; start < text.Length;)
        {
            var end = start;
            while (end < text.Length && text[end] == ' ')
                end++;
            while (end < text.Length && text[end] != ' ')
                end++;
            var lines = text[start..end].Split('\n');
            for (var i = 0; i < lines.Length; i++)
            {
                if (i > 0)
                    pieces.Add("\n");
                if (lines[i].Length > 0)
                    pieces.Add(lines[i]);
            }
            start = end;
        }
    }
}
