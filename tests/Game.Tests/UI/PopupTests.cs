namespace Kelvarn.Tests;

using Kelvarn.Engine;
using Kelvarn.Mail;
using Kelvarn.UI;

public sealed class PopupTests : IDisposable
{
    readonly GameFixture game = new();
    readonly PopupSystem popups;

    public PopupTests() => popups = game.Stage.Instantiate(() => new PopupSystem());

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_popup_opens_when_what_its_parts_asked_for_is_there()
    {
        var popup = new Note { AskedFor = 2 };
        popups.ShowCustomPopup(popup);
        game.Frames(5);
        popup.Answers[0](null);
        game.Frames(5);
        Assert.False(popup.Canvas.Enabled);

        popup.Answers[1](null);
        game.Frames(10);

        Assert.Equal(UILoadState.Entered, popup.State);
        Assert.True(popup.Canvas.Enabled);
    }

    [Fact]
    public void Notes_wait_while_a_popup_is_open()
    {
        var popup = new Note();
        popups.ShowCustomPopup(popup);
        game.Frames(10);
        Assert.Equal(1, NotificationsSystem.Instance.PauseRequestCount);

        popup.Complete();
        game.Frames(10);

        Assert.Equal(0, NotificationsSystem.Instance.PauseRequestCount);
        Assert.False(popup.IsAlive);
    }

    sealed class Note : Popup
    {
        public int AskedFor { get; init; }

        public List<Action<string?>> Answers { get; } = [];

        protected override void Started()
        {
            for (var i = 1; i <= AskedFor; i++)
                Answers.Add(GetPreloadCallback<string>(i, _ => { }));
        }
    }
}
