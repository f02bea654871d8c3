namespace Kelvarn.Tests;

using Kelvarn.Engine;
using Kelvarn.Services.Gamehost;
using Kelvarn.UI;

public sealed class FingerTests : ScreenFixture
{
    [Fact]
    public void A_finger_is_marked_where_it_touches_for_as_long_as_it_does()
    {
        GamehostInputFeedbackService.ToggleInputFeedback();
        Frames(1);
        Send(InputKind.Press, 100, 200);
        Frames(2);
        var mark = Assert.Single(Sight.Look(), part => part.Graphic is Sign);
        Assert.Equal((100, 200), ((int)MathF.Round(mark.Place.X), (int)MathF.Round(mark.Place.Y)));

        Send(InputKind.Release, 100, 200);
        Frames(5);
        Assert.DoesNotContain(Sight.Look(), part => part.Graphic is Sign);
    }
}
