namespace Kelvarn.Tests;

using System.Numerics;
using Kelvarn.Engine;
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

    [Theory]
    [InlineData("Deeper wells")]
    [InlineData("A page whose name alone is wider than all")]
    public void A_trail_too_long_for_the_header_begins_with_a_whole_name(string last)
    {
        trail.PushSection(last, null);
        Frames(60);
        var view = Sides(trail.Object.FindAll<ScrollView>().Single());
        var names = trail.Object.FindAll<BreadcrumbSection>().Select(Sides).ToList();
        Assert.True(names[0].Left < view.Left - 1);
        Assert.Contains(names, name => Math.Abs(name.Left - view.Left) < 1);
        Assert.InRange(names[^1].Left, view.Left - 1, view.Right);
    }

    static (float Left, float Right) Sides(Element part)
    {
        var corners = new Vector3[4];
        part.Box.GetCorners(corners);
        return (corners[0].X, corners[2].X);
    }

    void Tap(string page) => trail.Object.FindAll<BreadcrumbSection>().Single(section => section.Text.Text == page).Click();
}
