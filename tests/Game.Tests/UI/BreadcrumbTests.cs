namespace Kelvarn.Tests;

using Kelvarn.UI;

public sealed class BreadcrumbTests : ScreenFixture
{
    readonly List<string> shown = [];
    readonly HeroesBreadcrumbController trail;

    public BreadcrumbTests()
    {
        trail = new("research", "Armory");
        Show(new ScreenFrame { Trail = trail });
        trail.PushSection("Battle", () => shown.Add("armory"));
        trail.PushSection("Rifles", () => shown.Add("battle"));
        trail.PushSection("Levels", () => shown.Add("rifles"));
        Frames(2);
    }

    string Shown => string.Join(' ', shown);

    [Fact]
    public void A_tap_on_a_page_leaves_all_behind_it_one_by_one()
    {
        Tap("Battle");
        Assert.Equal(("rifles battle", 1), (Shown, trail.Depth));
        Tap("Armory");
        Assert.Equal(("rifles battle armory", 0), (Shown, trail.Depth));
    }

    [Fact]
    public void The_arrow_leads_one_page_back_and_is_gone_on_the_first()
    {
        trail.OnBackClicked();
        Assert.Equal(("rifles", 2), (Shown, trail.Depth));
        trail.Reset();
        Assert.Equal(("rifles", 0), (Shown, trail.Depth));
        Assert.DoesNotContain(trail.Object.FindAll<SignButton>(), arrow => arrow.Object.IsActive);
    }

    void Tap(string page) => trail.Object.FindAll<BreadcrumbSection>().Single(section => section.Text.Text == page).Click();
}
