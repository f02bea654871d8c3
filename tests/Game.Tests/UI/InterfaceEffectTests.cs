namespace Kelvarn.Tests;

using Kelvarn.Controllers;
using Kelvarn.Engine;
using Kelvarn.UI;

public sealed class InterfaceEffectTests : InterfaceFixture
{
    [Fact]
    public void A_number_that_gets_a_new_value_on_its_way_ends_there()
    {
        List<float> shown = [];
        Assert.Equal(7, ResourceDisplayController.Roll(7, 0, 100, shown.Add));
        Assert.Empty(shown);

        Stage.Instantiate(() => new ResourceDisplayController());
        var first = ResourceDisplayController.Roll(0, 0, 100, shown.Add);
        Frames(5);
        Assert.InRange(shown[^1], 1, 99);
        ResourceDisplayController.Roll(first, 60, 40, shown.Add);
        Frames(30);
        Assert.Equal((40, 1), (shown[^1], shown.Count(value => value == 40)));
        Assert.DoesNotContain(100, shown);
    }

    [Fact]
    public void A_shine_sweeps_as_often_as_it_shall_and_can_begin_again()
    {
        var glint = new UIGlint { DelayBetweenLoops = 2, RepeatCount = 2 };
        Show(new Image { Size = new(200, 60), Children = [glint] });
        var shine = glint.Object.FindChild("Shine")!;
        glint.StartGlint();
        glint.StartGlint();
        Assert.Equal(2, CountSweeps());
        Assert.False(glint.IsGlinting);
        glint.StartGlint();
        Frames(25);
        Assert.True(shine.Active);
        glint.StopGlint();
        Assert.False(shine.Active);

        int CountSweeps()
        {
            var (count, was) = (0, false);
            for (var i = 0; i < 80; i++)
            {
                Frames(1);
                if (shine.Active && !was)
                    count++;
                was = shine.Active;
            }
            return count;
        }
    }

    [Theory]
    [InlineData("Store/Offer", true)]
    [InlineData("", true)]
    [InlineData("../Models/tank", false)]
    [InlineData("Store/../../Models", false)]
    [InlineData("/etc", false)]
    public void Parts_of_the_interface_come_from_its_own_folder_only(string path, bool isFound)
    {
        foreach (var known in new[] { "UI", "UI/Store/Offer", "Models/tank", "UI/../Models/tank", "UI//etc", "UI/Store/../../Models" })
            Engine.Assets.Current.Register($"{known}/UI_Prefab_0", () => new Holder());
        List<Template?> answers = [];
        InflatableUIAssetController.LoadTemplateAsset(path, answers.Add);
        Until(() => answers.Count > 0);
        Assert.Equal(isFound, Assert.Single(answers) is not null);
    }
}
