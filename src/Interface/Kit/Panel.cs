namespace Kelvarn.UI;

using Kelvarn.Engine;
using Lingrel;

/// <summary>
/// A steel panel with a title and a way out. Its parts stand below each other and make it as high as they need.
/// </summary>
public class Panel : Element
{
    const float EdgeWidth = 2;

    readonly VerticalLayout body;
    readonly PanelTitle title;

    public Panel()
    {
        Object.Add(new Image(Plates.Panel));
        Object.Add(new VerticalLayout { Padding = EdgeWidth });
        title = new PanelTitle { Active = false };
        body = new VerticalLayout { Name = "Body", Padding = new Edges(16, 14, 16, 18), Spacing = 14, Grow = new(0, 1) };
        title.Object.SetParent(Object);
        body.Object.SetParent(Object);
    }

    /// <summary>As markup. Without one the panel has no upper bar.</summary>
    public Phrase Title
    {
        get => title.Text;
        set
        {
            title.Text = value;
            title.Active = !value.IsEmpty;
        }
    }

    /// <summary>A few quiet words at the end of the title bar, such as a place.</summary>
    public Phrase Note
    {
        set => title.Note = value;
    }

    /// <summary>A sign of its own in the corner, beside the others.</summary>
    public SignButton Extra
    {
        set => title.Add(value);
    }

    /// <summary>What the cross in the corner does; without it there is none.</summary>
    public Action? Close
    {
        get => title.Close;
        set => title.Close = value;
    }

    /// <summary>Tells more about what the panel shows; without it the corner has no sign for that.</summary>
    public Action? Info
    {
        get => title.Info;
        set => title.Info = value;
    }

    public Edges Padding
    {
        init => body.Padding = value;
    }

    public float Spacing
    {
        init => body.Spacing = value;
    }

    protected override SceneObject Inside => body.Object;

    sealed class PanelTitle : SignBar
    {
        const float Margin = 18, NoteWidth = 100;

        readonly Label text;
        readonly Label note;
        SignButton? extra;

        public PanelTitle()
        {
            Height = 62;
            Object.Add(new Image(Plates.PanelHeader) { TakesPointer = false });
            AddChildren(
                text = new Label("", TextKind.Title) { Inset = new(Margin, 0), InCapitals = true },
                // Beside the cross in every language, and apart from a title that ends there.
                note = new Label("", TextKind.Value)
                {
                    Name = "Note", Place = Place.Right, Size = new(NoteWidth, 30), IsQuiet = true, Align = Anchor.Right,
                    IgnoreLocalizationAligment = true, Active = false,
                });
        }

        public Phrase Text
        {
            get => text.Phrase;
            set => text.Phrase = value;
        }

        public Phrase Note
        {
            set
            {
                note.Phrase = value;
                note.Active = !value.IsEmpty;
                MakeRoom();
            }
        }

        public void Add(SignButton sign)
        {
            sign.Place = Place.Right;
            AddChildren(extra = sign);
            MakeRoom();
        }

        protected override void MakeRoom(float taken)
        {
            if (extra is not null)
            {
                extra.Position = new(-taken, 0);
                taken += extra.Width;
            }
            note.Position = new(-taken, 0);
            taken += note.Active ? NoteWidth : 0;
            text.Inset = new(Margin, 0, Math.Max(taken, Margin), 0);
        }
    }
}
