/*
 * Swipes across a pager of three pages with raw pointer events and checks which page it settles
 * on. From page 0, 200 to the left turns to page 1, 20 is too short, and to the right there is no
 * page before the first.
 */
namespace Kelvarn.Tests;

using System.Numerics;
using Kelvarn.Engine;
using Kelvarn.UI;

public sealed class PagerTests : GameFixture
{
    [Theory]
    [InlineData(-200, 1)]
    [InlineData(-20, 0)]
    [InlineData(200, 0)]
    public void A_swipe_turns_the_page(float way, int page)
    {
        var pager = new Pager { Place = Place.Fill };
        var canvas = Stage.Instantiate(() => new Holder { Children = [pager] });
        canvas.Object.Add(new Canvas());
        pager.Load([.. Enumerable.Range(0, 3).Select(_ => new Holder())], 0);
        Frames(2);
        var from = new Vector2(320, 500);
        Stage.Input.Add(new(InputKind.Move, from));
        Stage.Input.Add(new(InputKind.Press, from));
        // Two moves make it a drag with steps in between and not one jump.
        Stage.Input.Add(new(InputKind.Move, from + new Vector2(way / 2, 0)));
        Stage.Input.Add(new(InputKind.Move, from + new Vector2(way, 0)));
        Stage.Input.Add(new(InputKind.Release, from + new Vector2(way, 0)));
        Frames(5);
        Assert.Equal(page, pager.Page);
    }
}
