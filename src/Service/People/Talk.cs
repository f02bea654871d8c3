namespace Kelvarn.Service.People;

/// <summary>Something that players say to each other.</summary>
/// <param name="Language">Two letters, such as "en".</param>
/// <param name="Place">"room", "alliance" or "any".</param>
/// <param name="Lines">Who says what: the speakers are numbered from 0.</param>
sealed record Talk(string Language, string Place, IReadOnlyList<(int Speaker, string Text)> Lines)
{
    public int SpeakerCount => Lines.Max(line => line.Speaker) + 1;

    public bool IsFor(bool isRoom) => Place == "any" || (Place == "room") == isRoom;

    public static IReadOnlyList<Talk> ReadAll()
    {
        var talks = new List<Talk>();
        var lines = new List<(int, string)>();
        foreach (var line in Sources.Lines("talk.txt").Where(line => line != ""))
        {
            // Speakers have capital letters, languages small ones.
            if (char.IsUpper(line[0]))
            {
                lines.Add((line[0] - 'A', line[2..]));
                continue;
            }
            var head = line.Split(' ');
            talks.Add(new Talk(head[0], head[1], lines = []));
        }
        return talks;
    }
}
