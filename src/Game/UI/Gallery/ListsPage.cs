/*
 * Tries the scrolling lists with many entries: letters, cards, a chat, a strip that runs sideways
 * and a page of plain rows. The constructor builds all five and Choose leaves one active. Update
 * adds a letter and a chat line every few seconds, even while their lists are out of sight.
 * Letters run from the newest to the oldest and chat lines the other way, and both orders matter
 * to Update.
 */
namespace Kelvarn.UI;

using Kelvarn.Engine;
using Miravoll;

/// <summary>Long lists of every kind, while letters and lines of a chat go on arriving. A tap says what was tapped.</summary>
sealed class ListsPage : Holder, IUpdated
{
    const double SecondsBetweenNews = 3;

    static readonly string[] names = ["Maren", "Orlov", "Holt", "Vasquez", "Ito", "Brandt", "Adeyemi", "Lindqvist", "Moreau"];

    static readonly string[] words =
    [
        "Karst has crossed the bridge. Three tanks!",
        "I hold it until you are here.",
        "The bridge is ours. Well fought, everybody! Who needs oil tonight?",
        "Me!",
        "On my way with two squads. Keep the lights off, and leave the road to the trucks: they are heavy, and slow to turn.",
    ];

    readonly ScreenFrame frame;
    /// <summary>
    /// Numbered 10,000 down to 1, so the newest letter is at index 0.
    /// </summary>
    readonly List<Letter> letters = [.. Enumerable.Range(0, 10_000).Select(i => new Letter(10_000 - i))];
    /// <summary>
    /// Numbered 0 up to 499, so the newest line is the last one.
    /// </summary>
    readonly List<Letter> lines = [.. Enumerable.Range(0, 500).Select(i => new Letter(i))];
    readonly ScrollList<Letter> mails;
    readonly ScrollList<Letter> chat;
    readonly ScrollList<Letter> heroes;
    readonly ScrollList<Letter> strip;
    /// <summary>
    /// The time of the next news. It starts at 0, so the first Update is already due and fills both
    /// lists without a wait.
    /// </summary>
    double next;

    public ListsPage()
    {
        Place = Place.Fill;
        // An insert at the front moves every letter to another index, but its number stays, so the
        // number is the key. The kind of row with a condition stands before the one without:
        // letter 9,990 becomes a section title and 9,991 an ordinary row.
        mails = new()
        {
            KeyOf = letter => letter.Number,
            Rows =
            {
                { () => new SectionTitle(""), (row, letter) => row.Value = letter.Title, letter => letter.Number % 10 == 0 },
                { () => new Row { Icon = "mail" }, (row, letter) => (row.Text, row.Value) = (letter.Title, letter.Name) },
            },
            Tapped = Tell,
            Empty = new EmptyNote("mail", "NO LETTERS"),
        };
        heroes = new(new InfinityVerticalScrollRect(new GridLayout { Columns = 3, Cell = new(0, 216), Spacing = 12, Padding = 12 }))
        {
            KeyOf = letter => letter.Number,
            Rows = { { () => new Card(), Load } },
            Tapped = Tell,
        };
        // Every third line is loaded without a name, which ChatRow shows without picture and name,
        // as if the player had said it himself.
        chat = new(new InfinityVerticalScrollRect(new VerticalLayout { Spacing = 12, Padding = 12 }) { reverseDirection = true })
        {
            KeyOf = line => line.Number,
            Rows =
            {
                { () => new ChatRow(Palette.DarkBlue), (row, line) => row.Load("", line.Words), line => line.Number % 3 == 0 },
                { () => new ChatRow(Palette.Steel), (row, line) => row.Load(line.Name, line.Words) },
            },
            Tapped = Tell,
        };
        strip = new(new InfinityHorizontalScrollRect(new GridLayout { Rows = 4, Cell = new(197, 216), Spacing = 12, Padding = 12 }))
        {
            KeyOf = letter => letter.Number,
            Rows = { { () => new Card(), Load } },
            Tapped = Tell,
        };
        // Made before the frame, because Choose uses this array and the frame's tabs are given
        // Choose. The order has to be that of the tab names.
        var pages = new Element[] { mails, heroes, chat, strip, new EndlessPage() };
        AddChildren(frame = new ScreenFrame
        {
            Icon = "list",
            Title = "LISTS",
            Tabs = new Tabs { Names = ["MAIL", "CARDS", "CHAT", "STRIP", "ENDLESS"], Chosen = Choose, Value = 0 },
            Children = pages,
        });
        // Called outright, so that the other four pages are switched off from the start whether or
        // not setting Value calls Choose.
        Choose(0);

        void Choose(int chosen)
        {
            for (var i = 0; i < pages.Length; i++)
                pages[i].Active = i == chosen;
        }
    }

    public void Update()
    {
        if (Stage.Current.Time.Now < next)
            return;
        next = Stage.Current.Time.Now + SecondsBetweenNews;
        // The first letter has the highest number, so one more than that is a key not used before.
        letters.Insert(0, new Letter(letters[0].Number + 1));
        lines.Add(new Letter(lines[^1].Number + 1));
        // Only here do these two lists get their items; the same list objects are assigned again
        // after each change.
        mails.Items = letters;
        chat.Items = lines;
    }

    /// <summary>
    /// The range makes a copy of the first thousand letters, which cards and strip share. Letters
    /// that arrive later do not show up in it.
    /// </summary>
    protected override void Started() => heroes.Items = strip.Items = letters[..1000];

    void Tell(Letter letter) => frame.Note = letter.Title;

    /// <summary>
    /// The level runs from 1 to 12: letter 10,000 leaves 4 when divided by 12 and so gets level 5.
    /// </summary>
    static void Load(Card card, Letter letter)
    {
        (card.Title, card.Level, card.Power) = (letter.Name, $"{letter.Number % 12 + 1}", $"{letter.Number:N0}");
        card.Picture = new Portrait(letter.Name);
    }

    /// <summary>
    /// Everything shown follows from the number, so equal numbers give equal texts, and numbers
    /// have to be 0 or more to serve as indexes.
    /// </summary>
    sealed record Letter(int Number)
    {
        public string Name => names[Number % names.Length];

        public string Title => $"LETTER {Number}";

        /// <summary>
        /// Steps of 7 through five sentences give the indexes 0, 2, 4, 1, 3, so neighbours differ
        /// and all five come up before one returns.
        /// </summary>
        public string Words => words[Number * 7 % words.Length];
    }

    /// <summary>On the left 30 rows show a thousand entries, on the right those out of sight are switched off.</summary>
    sealed class EndlessPage : HorizontalLayout
    {
        const int Entries = 1000;

        readonly Row[] rows = [.. Enumerable.Range(0, 30).Select(i => new Row { Text = $"ENTRY {i}" })];
        readonly ScrollRectOcclusion hidden;

        public EndlessPage()
        {
            (Place, Padding, Spacing) = (Place.Fill, 12, 12);
            var endless = new ScrollView { Grow = new(1, 0), Children = rows };
            var occluded = new ScrollView
            {
                Grow = new(1, 0),
                Children = [.. Enumerable.Range(0, 100).Select(i => new Row { Icon = "eye", Text = $"ROW {i}" })],
            };
            endless.Content.Spacing = occluded.Content.Spacing = 4;
            AddChildren(endless, occluded);
            // Reset waits for OnRegister, when the scroll is ready to take it. It is told of 1,000
            // entries and 30 rows, and calls Fill to give a row another entry.
            endless.Object.Add(new InfiniteScroll()).OnRegister.Subscribe(this, list => list.Reset(Fill, Entries, rows.Length));
            hidden = occluded.Object.Add(new ScrollRectOcclusion());
        }

        protected override void Started() => hidden.Reset();

        /// <summary>
        /// The row is an index into the 30 that exist, the entry one of the thousand that they
        /// stand for.
        /// </summary>
        void Fill(int row, int entry) => rows[row].Text = $"ENTRY {entry}";
    }

    /// <summary>As high as what was said.</summary>
    sealed class ChatRow : HorizontalLayout
    {
        readonly Image picture;
        readonly Label name;
        readonly Paragraph said;

        public ChatRow(Colour ground)
        {
            Spacing = 12;
            Align = Anchor.TopLeft;
            AddChildren(
                picture = new Image { Size = new(72) },
                new VerticalLayout
                {
                    Padding = new Edges(14, 8),
                    Spacing = 4,
                    Grow = new(1, 0),
                    Children =
                    [
                        new Image(new Plate { Top = ground, Bottom = ground, Cut = 8, Edge = Palette.Edge })
                        {
                            Place = Place.Fill,
                            IsFree = true,
                        },
                        name = new Label("", TextKind.Value) { IsQuiet = true },
                        said = new Paragraph(),
                    ],
                });
        }

        public void Load(string who, string words)
        {
            said.Value = words;
            name.Value = who;
            // Set on every load, to true as well as false, so a row that hid its picture for one
            // line shows it again for the next. The portrait is changed only when there is a name
            // to make it from.
            picture.Active = name.Active = who.Length > 0;
            if (picture.Active)
                picture.Sprite = new Portrait(who);
        }
    }
}
