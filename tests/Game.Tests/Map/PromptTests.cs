/*
 * Checks that a prompt whose action gives it another action ignores a tap that follows at once,
 * and takes taps again some frames later.
 */
namespace Kelvarn.Tests;

using Kelvarn.Engine;
using Kelvarn.Map;
using Lingrel;

public sealed class PromptTests : ScreenFixture
{
    [Fact]
    public void A_hurried_second_tap_does_not_call_back_who_was_just_sent()
    {
        List<string> done = [];
        var prompt = Show(new DefaultPopupPromp { Height = 68 });
        prompt.Load(Phrase.Key("SEND"), () =>
        {
            done.Add("sent");
            prompt.Load(Phrase.Key("CALL BACK"), () => done.Add("called back"));
        });
        Frames(1);
        var place = Sight.Look().First(part => part.Graphic.Object.FindAbove<DefaultPopupPromp>() == prompt).Place;

        // The first tap already loads the second action, so the other would call back if it
        // counted.
        Tap(place.X, place.Y);
        Tap(place.X, place.Y);
        Assert.Equal(["sent"], done);

        Frames(10);
        Tap(place.X, place.Y);
        Assert.Equal(["sent", "called back"], done);
    }
}
