namespace Kelvarn.Tests;

using System.Numerics;
using Kelvarn.Engine;

public sealed class InterfaceTests : IDisposable
{
    readonly GameFixture game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Parts_in_a_layout_take_the_room_their_text_needs()
    {
        var words = new Text("A line that is long enough to be broken into more than one where it has only this much room.") { Wraps = true };
        var below = new Image { Height = 10 };
        game.Stage.Instantiate(() => new Canvas
        {
            Children = [new VerticalLayout { Place = Place.FillTop, Size = new(-240, 0), Spacing = 8, Children = [words, below] }],
        });
        game.Stage.Frame();

        Assert.Equal(400, words.Width);
        Assert.True(words.Lines.Count > 1);
        Assert.Equal(new Vector2(0, -words.Height - 8), new Vector2(0, below.Position.Y + 5));
        Assert.Equal(400, below.Width);

        words.Value = "Short";
        Assert.Single(words.Lines);
        game.Stage.Frame();
        Assert.Equal(-words.Height - 8, below.Position.Y + 5);
    }
}
