/*
 * Shows the first three of a ranking on blocks of different heights. Load empties the blocks, asks
 * the service for ranks 1 to 3 and fills them when the answer comes; a block without an entry
 * keeps its number but has no face, name or points. Each block creates its own face, but the
 * podium adds it, because the faces have to lie behind all blocks.
 */
namespace Kelvarn.Rankings;

using Kelvarn.Engine;
using Kelvarn.UI;
using Miravoll.Utility;
using Quorvel;
using Quorvel.App;

/// <summary>The first three of a ranking on their blocks.</summary>
sealed class Podium : Holder
{
    public const int Places = 3;

    readonly Block[] blocks;
    /// <summary>
    /// The ranking asked for last, by which an answer to an earlier request is recognised and
    /// dropped.
    /// </summary>
    string shown = "";

    public Podium()
    {
        Height = 430;
        // In order of rank, not from left to right: the first is in the middle, the second on the
        // left, the third on the right. The centres are 201 apart, half of 196 plus half of 206,
        // so the blocks just touch.
        blocks =
        [
            new Block(0, 196, 206, "FFD76A", "B9791A"), new Block(-201, 206, 166, "E4EAED", "7C8A92"), new Block(201, 206, 146, "E8A06A", "8A4A26"),
        ];
        // Shoulders are behind the blocks.
        AddChildren(
        [
            new Image(Rays.Blue.At(0.5f, 0.36f)) { Inset = 0, TakesPointer = false }, .. blocks.Select(block => block.Face), .. blocks,
        ]);
    }

    public void Load(string leaderboard)
    {
        shown = leaderboard;
        // Clears the ranking before at once; if the request fails, the blocks stay empty.
        Show([]);
        Leaderboard.GetEntitiesBetweenRanks(leaderboard, 1, Places, ascOrder: false, includeProfile: true, (entities, error) =>
        {
            // The answer can come after the podium is gone or another ranking was loaded, so both
            // are checked before anything is drawn.
            if (IsAlive && shown == leaderboard && error == Error.NONE && entities is not null)
                Show([.. entities.Select(RankingReader.Read).OfType<LeaderboardEntriesData>()]);
        });
    }

    void Show(IReadOnlyList<LeaderboardEntriesData> best)
    {
        // With fewer than three entries, ElementAtOrDefault gives null for the rest, and Load
        // clears those blocks.
        foreach (var (index, block) in blocks.Index())
            block.Load(index, best.ElementAtOrDefault(index));
    }

    sealed class Block : Element
    {
        const float Depth = 14;

        readonly Label rankText, nameText, guildText, pointsText;
        readonly Image own;

        public Block(float x, float width, float height, string light, string dark)
        {
            var (bright, deep) = (Colour.Hex(light), Colour.Hex(dark));
            (Place, Position, Size) = (Place.Bottom, new(x, 0), new(width, height));
            // The picture starts 52 below the top edge of the block, which hides that part: for
            // the middle one at 206 - 52 = 154.
            Face = new Photo { Place = Place.Bottom, Position = new(x, height - 52), Size = new(width + 44), Active = false };
            Object.Add(new Image(new Plate { Top = Colour.Mix(bright, deep, 0.6f), Bottom = Colour.Mix(deep, Colour.Black, 0.45f) }) { TakesPointer = false });
            AddChildren(
                new Image(new Plate { Top = bright, Bottom = Colour.Mix(bright, deep, 0.3f), Cut = Depth - 2, CutsBelow = false })
                {
                    Place = Place.FillTop, Position = new(0, Depth), Height = Depth, TakesPointer = false,
                },
                own = new Image(LeaderboardMemberController.Own) { Inset = new(4, 4, 4, 6), TakesPointer = false, Active = false },
                rankText = Line(-6, 56, 46, bright),
                nameText = Line(-58, 30, 21, Palette.Text),
                guildText = Line(-86, 24, 17, Palette.Text.Fade(0.75f)),
                pointsText = Line(-110, 32, 24, Colour.White));
        }

        public Photo Face { get; }

        public void Load(int index, LeaderboardEntriesData? entry)
        {
            rankText.Value = $"{index + 1}";
            nameText.Phrase = entry is null ? default : RankedNames.TitleOf(entry);
            var guild = entry?.GuildName ?? "";
            guildText.Phrase = Markup.Plain(guild);
            // Without an alliance nothing stands between name and points.
            pointsText.Position = new(0, guild.Length > 0 ? -110 : -88);
            pointsText.Value = entry is null ? "" : StringUtility.FancyFormat(entry.Score);
            // Without an entry the comparison with true gives false, so an empty block is never
            // marked as the player's own.
            own.Active = entry?.IsOwn == true;
            Face.ShowPerson(entry);
        }

        static Label Line(float y, float height, float size, Colour colour) => new()
        {
            Place = Place.FillTop,
            Position = new(0, y),
            Size = new(-12, height),
            Align = Anchor.Center,
            FontSize = size,
            Colour = colour,
            HasShadow = true,
        };
    }
}
