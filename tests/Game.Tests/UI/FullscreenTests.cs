namespace Kelvarn.Tests;

using Kelvarn.Mail;
using Kelvarn.UI;

public sealed class FullscreenTests : ScreenFixture
{
    readonly List<string> told = [];

    public FullscreenTests()
    {
        Fullscreens.FullscreenActivatedEvent.Subscribe(this, _ => told.Add("opens"));
        Fullscreens.FullscreenDeactivatedEvent.Subscribe(this, _ => told.Add("closed"));
    }

    [Fact]
    public void Another_screen_takes_the_place_of_the_open_one_at_once()
    {
        var heroes = Enter(new Heroes());
        var store = Enter(new Store());
        Assert.False(heroes.IsAlive);
        Assert.True(heroes.IsComplete);
        Assert.Equal(UILoadState.Entered, store.State);
        Assert.Equal(1, NotificationsSystem.Instance.PauseRequestCount);
        Assert.Equal(["opens", "opens"], told);

        store.Close();
        Assert.True(store.IsAlive);
        Wait(Arrival);
        Assert.False(store.IsAlive);
        Assert.False(Fullscreens.IsShowingFullscreen);
        Assert.Equal(0, NotificationsSystem.Instance.PauseRequestCount);
        Assert.Equal(["opens", "opens", "closed"], told);
    }

    [Fact]
    public void A_screen_asked_for_again_stays_and_hears_about_what()
    {
        var heroes = Enter(new Heroes(), "Maren");
        Enter(new Heroes(), "Holt");
        Assert.Equal("Maren, then Holt", heroes.About);
        Assert.Equal(["opens"], told);
    }

    [Fact]
    public void A_screen_opened_from_a_bar_closes_the_popup_beside_it_and_leaves_those_over_everything()
    {
        var (overAll, besideBars) = (new Note(), new Note());
        Popups.ShowCustomPopup(overAll);
        Popups.ShowCustomPopup(besideBars, cutDown: 100, cutUp: 230);
        Wait(Arrival);
        Enter(new Store());
        Assert.Equal((false, true), (overAll.WasLeft, besideBars.WasLeft));
    }

    [Fact]
    public void The_way_back_does_what_the_arrow_does_and_leads_out_where_there_is_none()
    {
        var heroes = Enter(new Heroes());
        var pages = 1;
        var frame = new ScreenFrame();
        frame.Back = () =>
        {
            pages--;
            frame.Back = null;
        };
        heroes.AddChildren(frame);
        Wait(Arrival);

        BackKey.GoBack();
        Wait(Arrival);
        Assert.Equal((0, true), (pages, heroes.IsAlive));
        BackKey.GoBack();
        Wait(Arrival);
        Assert.False(heroes.IsAlive);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_screen_asked_for_while_the_same_one_goes_or_is_gone_opens_anew(bool wasDestroyed)
    {
        var first = Enter(new Heroes());
        if (wasDestroyed)
            first.Object.Destroy();
        else
            first.Close();
        var second = Enter(new Heroes());
        Assert.False(first.IsAlive);
        Assert.Equal(UILoadState.Entered, second.State);
        Assert.True(Fullscreens.IsShowingFullscreen);
        Assert.Equal(1, NotificationsSystem.Instance.PauseRequestCount);
    }

    [Fact]
    public void A_screen_closed_while_it_loads_does_not_come_back()
    {
        var store = new Store();
        Fullscreens.ShowFullscreen(store);
        store.Close();
        Wait(Arrival);
        Assert.False(store.IsAlive);
        Assert.False(Fullscreens.IsShowingFullscreen);
    }

    [Fact]
    public void What_a_screen_opens_with_its_last_words_stays_open()
    {
        var store = new Store();
        var heroes = Enter(new Heroes { LastWords = () => Fullscreens.ShowFullscreen(store) });
        heroes.Close();
        Wait(Arrival * 2);
        Assert.Equal(UILoadState.Entered, store.State);
        Assert.True(Fullscreens.IsShowingFullscreen);
        Assert.Equal(1, NotificationsSystem.Instance.PauseRequestCount);
    }

    [Fact]
    public void A_screen_that_the_player_asked_for_goes_before_the_last_words_of_the_old_one()
    {
        var unwanted = new Store { Name = "unwanted" };
        Enter(new Heroes { LastWords = () => Fullscreens.ShowFullscreen(unwanted) });
        var wanted = Enter(new Store());
        Assert.False(unwanted.IsAlive);
        Assert.Equal(UILoadState.Entered, wanted.State);
        Assert.Equal(1, NotificationsSystem.Instance.PauseRequestCount);
    }

    [Fact]
    public void A_screen_that_sends_the_player_on_as_it_opens_is_gone()
    {
        var store = new Store();
        var heroes = Enter(new Heroes { FirstWords = () => Fullscreens.ShowFullscreen(store) });
        Assert.False(heroes.IsAlive);
        Assert.Equal(UILoadState.Entered, store.State);
        Assert.Equal(1, NotificationsSystem.Instance.PauseRequestCount);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_screen_that_came_up_by_itself_is_to_be_read_after_a_popup_only_if_it_came_below_it(bool isBelow)
    {
        Store store = null!;
        var popup = new Note();
        if (isBelow)
            Popups.ShowCustomPopup(popup);
        Unasked.Open(() => Fullscreens.ShowFullscreen(store = new Store()));
        Wait(Arrival);
        if (!isBelow)
            Popups.ShowCustomPopup(popup);
        Wait(Arrival + Unasked.ReadingTime);
        popup.Complete();
        Wait(Arrival);
        Assert.Equal(isBelow, store.IsUnread);
        Wait(Unasked.ReadingTime);
        Assert.False(store.IsUnread);
    }

    T Enter<T>(T screen) where T : Fullscreen
    {
        Fullscreens.ShowFullscreen(screen);
        Wait(Arrival);
        return screen;
    }

    Heroes Enter(Heroes screen, string hero)
    {
        Fullscreens.ShowFullscreen(screen, hero);
        Wait(Arrival);
        return screen;
    }

    sealed class Heroes : Fullscreen<string>
    {
        public string About { get; private set; } = "";

        public bool IsComplete { get; private set; }

        public override void StartFullScreen()
        {
            About = Data;
            FirstWords?.Invoke();
        }

        public override void Reload(string newData) => About += $", then {newData}";

        public Action? FirstWords { get; init; }

        public Action? LastWords { get; init; }

        public override void OnComplete()
        {
            IsComplete = true;
            LastWords?.Invoke();
        }
    }

    sealed class Store : Fullscreen;
}
