namespace Kelvarn.Content;

/// <summary>
/// Breaks a turned text into lines. Its first words stand at its right end, so lines are filled from there, each a
/// well-formed piece of markup of its own.
/// </summary>
public sealed class RightToLeftLines(List<PlacedTag> tags, Func<string, int> countLines)
{
    const string LineFeed = "\n";

    readonly List<string> open = [];
    int nextTag = tags.Count - 1;

    public string Break(string text)
    {
        if (countLines(text) < 2)
            return text;
        List<string> lines = [];
        var (line, closing, hasWord, read) = ("", "", false, 0);
        foreach (var (piece, before, behind, goesOn) in InOrder(Split(text)))
        {
            var isTag = Pass(piece);
            var opening = RequiredOpeningTags();
            var place = goesOn ? read : 0;
            var longer = behind + line.Insert(place, piece + before);
            if (piece != LineFeed && (isTag || !hasWord || countLines(opening + longer.Trim(' ') + closing) < 2))
            {
                (line, read) = (longer, place + piece.Length);
                hasWord |= !isTag;
                continue;
            }
            lines.Add(opening + line.Trim(' ') + closing);
            closing = string.Concat(open.AsEnumerable().Reverse());
            var word = goesOn ? piece.TrimStart(' ') : piece;
            (line, hasWord, read) = piece == LineFeed ? ("", false, 0) : (behind + word + before, true, word.Length);
        }
        lines.Add(line.Trim(' ') + closing);
        return string.Join(LineFeed, lines);
    }

    /// <summary>
    /// As they are read: from the right, but words that kept their direction together from the left, each behind the one before it.
    /// What is joined to the right end of such a run is read before its first word, and a stop at its left end behind its last one.
    /// </summary>
    static IEnumerable<(string Piece, string Before, string Behind, bool GoesOn)> InOrder(List<string> pieces)
    {
        for (int end = pieces.Count, start; end > 0; end = start)
        {
            start = end - 1;
            while (start > 0 && ArabicTextAdapter.AreOneRun(pieces[start - 1], pieces[start]))
                start--;
            var (before, behind) = ("", "");
            if (start < end - 1)
            {
                (behind, pieces[start]) = ArabicTextAdapter.PartStart(pieces[start]);
                (pieces[end - 1], before) = ArabicTextAdapter.PartEnd(pieces[end - 1]);
            }
            for (var i = start; i < end; i++)
                yield return (pieces[i], i == start ? before : "", i == end - 1 ? behind : "", i > start);
        }
    }

    /// <summary>
    /// Going leftwards past a closing tag, one enters its region; past an opening tag, one leaves it. False for a word.
    /// </summary>
    bool Pass(string piece)
    {
        if (nextTag < 0 || piece != tags[nextTag].Text)
            return false;
        if (tags[nextTag].IsClosing)
            open.Add(piece);
        else if (open.Count > 0)
            open.RemoveAt(open.Count - 1);
        nextTag--;
        return true;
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
                    pieces.Add(LineFeed);
                if (lines[i].Length > 0)
                    pieces.Add(lines[i]);
            }
            start = end;
        }
    }
}
