/*
 * Checks an interface that is drawn by calls repeated in each frame, with no parts kept by the
 * caller. Screen draws a button, a field and, after a click, a scrolled label from its Update; the
 * test taps and types, then looks at what Screen took over and at the texts on the stage. The
 * second test counts the scrollbars of a view drawn the same way.
 */
namespace Kelvarn.Tests;

using System.Numerics;
using Kelvarn.Engine;
using static Miravoll.Utility.Gamehost.ScopedGUILayout;

public sealed class DraftTests : InterfaceFixture
{
    [Fact]
    public void A_screen_drawn_anew_in_each_frame_keeps_what_the_player_does_to_it()
    {
        var screen = new Screen();
        Stage.Instantiate(() => screen);
        Frames(2);
        Tap(100, 50);
        Type("fog");
        Assert.Equal("fog", screen.Name);

        Tap(100, 20);
        Frames(1);
        Assert.Equal(1, screen.Clicks);
        Assert.Contains(Texts(), text => text == "clicked 1");

        // Without Update nothing asks for the parts any more, and a frame later they are gone.
        screen.Enabled = false;
        Frames(1);
        Assert.Empty(Texts());
    }

    /// <summary>
    /// One line needs no bar, and asking for both gives two. Twenty lines are too tall for the area
    /// but not too wide, so one bar appears.
    /// </summary>
    [Theory]
    [InlineData(1, false, 0)]
    [InlineData(1, true, 2)]
    [InlineData(20, false, 1)]
    public void Scrollbars_are_there_when_they_are_needed_or_asked_for(int lines, bool always, int bars)
    {
        var scrolled = Vector2.Zero;
        Stage.OnEach(Phase.Updates, () =>
        {
            using (Area(new(new(0, 0), new(300, 200))))
            using (ScrollView(ref scrolled, new DraftScrollbars(ShowAcross: always, ShowDown: always), null, DraftOption.ExpandHeight))
            {
                for (var i = 0; i < lines; i++)
                    Draft.Current.Label($"line {i}");
            }
        });
        Frames(3);
        Assert.Equal(bars, Stage.Roots.SelectMany(root => root.FindAll<Slider>()).Count());
    }

    IEnumerable<string> Texts() => Stage.Roots.SelectMany(root => root.FindAll<Text>()).Select(text => text.Value);

    sealed class Screen : Component, IUpdated
    {
        Vector2 scrolled;

        public int Clicks { get; private set; }

        public new string Name { get; private set; } = "";

        public void Update()
        {
            var draft = Draft.Current;
            using (Area(new(new(0, 0), new(300, 200))))
            {
                if (draft.Button("Click"))
                    Clicks++;
                // The field returns the text as it now stands. It has to be kept and handed in
                // again, or the typing would be lost by the next frame.
                Name = draft.Field(Name);
                if (Clicks > 0)
                {
                    using (ScrollView(ref scrolled, null, DraftOption.ExpandHeight))
                        draft.Label($"clicked {Clicks}");
                }
            }
        }
    }
}
