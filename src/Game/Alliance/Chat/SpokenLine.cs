namespace Kelvarn.Alliance;

using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>
/// What somebody has said: the player's own lines in blue on one side, those of others with face and name on the other. A tap on
/// either shows who that is.
/// </summary>
public abstract class SpokenLine : ReadingLine
{
    static readonly Plate bubble = new()
    {
        Top = Colour.Hex("46535B"),
        Bottom = Colour.Hex("38444B"),
        Cut = 10,
        Edge = Palette.Edge,
        Rim = Colour.Hex("64757E"),
    };

    static readonly Plate ownBubble = new()
    {
        Top = Colour.Hex("3A7FD6"),
        Bottom = Colour.Hex("2A62B0"),
        Cut = 10,
        Edge = Palette.Edge,
        Rim = Colour.Hex("7FB6F2"),
    };

    static readonly Plate frame = new() { Top = Colour.Clear, Bottom = Colour.Clear, Cut = 10, Edge = Palette.Edge };

    readonly CommanderFaces? faces;
    readonly Photo? authorCommanderImage;
    readonly Label? authorUsername;
    readonly Label messageTimestamp = new("", TextKind.Caption);
    long author;

    /// <param name="faces">Nothing for the player's own lines, which need neither face nor name.</param>
    /// <param name="words">Shows what was said.</param>
    /// <param name="picture">Shows what it is about, if anything.</param>
    private protected SpokenLine(CommanderFaces? faces, Element words, Element? picture = null)
    {
        this.faces = faces;
        Spacing = 10;
        Stretches = false;
        if (faces is null)
        {
            Align = Anchor.TopRight;
            Padding = new Edges(90, 0, 0, 0);
            // Beside a long line too little would be left for it.
            (messageTimestamp.Colour, messageTimestamp.Width) = (Colour.Hex("BBD7F6"), 38);
            AddChildren(Bubble(
                ownBubble, new ReadingLine { Spacing = 14, Align = Anchor.Right, Children = [words, messageTimestamp] }));
            return;
        }
        Align = Anchor.TopLeft;
        Padding = new Edges(0, 0, 50, 0);
        messageTimestamp.Colour = Colour.Hex("93A2A9");
        AddChildren(
            new Holder
            {
                Size = new(84),
                Children =
                [
                    new Image(Wall.Steel) { Inset = 1, Cut = new(10) },
                    authorCommanderImage = new Photo { Inset = 1, Cut = new(10) },
                    new Image(frame) { Inset = 0 },
                    Touch("Face"),
                ],
            },
            Bubble(bubble, new VerticalLayout
            {
                Spacing = 2,
                Children =
                [
                    new ReadingLine
                    {
                        Spacing = 24,
                        Children =
                        [
                            authorUsername = new Label("", TextKind.Value) { Colour = Colour.Hex("BFD0D8"), Grow = new(1, 0) },
                            messageTimestamp,
                        ],
                    },
                    words,
                ],
            }, picture));
        authorUsername.AddChildren(Touch("Author"));
    }

    /// <summary>Told the key of the player whose face or name was tapped.</summary>
    public Action<long>? AuthorClicked { get; init; }

    public virtual void Load(ChatMessage message)
    {
        author = message.m_user?.Key ?? 0;
        messageTimestamp.Value = message.Clock;
        authorUsername?.Value = message.PlainName;
        authorCommanderImage?.Sprite = message.IsTimestamp ? null : faces?.Find(message);
    }

    Button Touch(string name) => new()
    {
        Name = name,
        Place = Place.Fill,
        IsFree = true,
        Clicked = () => AuthorClicked?.Invoke(author),
        Children = [new Image { Place = Place.Fill, Colour = Colour.Clear }],
    };

    static HorizontalLayout Bubble(Plate plate, Element inside, Element? picture = null)
    {
        var bubble = new ReadingLine { Padding = new Edges(14, 8, 14, 10), Spacing = 10, Children = [inside] };
        bubble.Object.Add(new Image(plate));
        if (picture is not null)
            bubble.AddChildren(picture);
        return bubble;
    }
}

/// <summary>A line without links.</summary>
public sealed class ChatMessageController : SpokenLine
{
    readonly Paragraph messageText;

    public ChatMessageController(CommanderFaces? faces = null) : this(faces, new Paragraph("", TextKind.Button)) { }

    ChatMessageController(CommanderFaces? faces, Paragraph text) : base(faces, text) => messageText = text;

    public override void Load(ChatMessage message)
    {
        base.Load(message);
        Kelv.Systems.EmojiSystem.Instance.SetText(message.PlainMessage, messageText);
    }
}
