/*
 * Checks effects that run over time: rolling numbers, a sweeping shine, goods that fly to a
 * counter and effects played by name, and also how a part of the interface is found by its path.
 * Each test starts something and moves time on with `Frames` or `Until`. The effects are judged by
 * what they show on the way and by what is left at the end, so the number and length of the frames
 * matter.
 */
namespace Kelvarn.Tests;

using System.Numerics;
using Kelvarn.Controllers;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.UI;

public sealed class InterfaceEffectTests : InterfaceFixture
{
    [Fact]
    public void A_number_that_gets_a_new_value_on_its_way_ends_there()
    {
        List<float> shown = [];
        // With no `ResourceDisplayController` on the stage, `Roll` shows nothing and gives back
        // the number it was handed.
        Assert.Equal(7, ResourceDisplayController.Roll(7, 0, 100, shown.Add));
        Assert.Empty(shown);

        Stage.Instantiate(() => new ResourceDisplayController());
        // What `Roll` returns stands for the running roll. Handing it to the next call replaces
        // that roll, where 0 would leave it running beside the new one.
        var first = ResourceDisplayController.Roll(0, 0, 100, shown.Add);
        Frames(5);
        // Proves that the first roll is still under way; otherwise the next call would have
        // nothing to replace.
        Assert.InRange(shown[^1], 1, 99);
        ResourceDisplayController.Roll(first, 60, 40, shown.Add);
        Frames(30);
        // The end value is reported once and not again in each later frame, and the 100 of the
        // replaced roll does not come at all.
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
        // Starting a shine that already runs must neither begin anew nor add sweeps: the count
        // stays at `RepeatCount`.
        glint.StartGlint();
        Assert.Equal(2, CountSweeps());
        Assert.False(glint.IsGlinting);
        glint.StartGlint();
        // Leads into the middle of a sweep, so that `StopGlint` has a visible shine to hide.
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
                // Counts only the change from hidden to shown, so a sweep that lasts several
                // frames is one. The 80 frames have to cover both sweeps and the pause between
                // them.
                if (shine.Active && !was)
                    count++;
                was = shine.Active;
            }
            return count;
        }
    }

    [Fact]
    public void Goods_fly_to_their_own_counter_without_going_far_astray()
    {
        var counters = new[] { "oil", "steel" }
            .Select(item => new TopHudSmallDial(item) { Place = Place.TopLeft, Width = 100 })
            .ToArray();
        // Puts the second counter far from the first, so that pieces flying to the wrong one would
        // be noticed.
        counters[1].Position = new(500, 0);
        var effect = new FXResourceCollection { Counters = counters };
        Show([.. counters, effect]);
        var (from, to) = (new Vector2(480, 1000), PlaceOf(counters[1]));
        // No counter shows gems, so no pieces may be made.
        effect.CollectResource("gems", from);
        Assert.Empty(effect.Object.Children);

        counters[1].Set(new InventoryItem("steel", 100, 1000));
        Frames(60, 0.05);
        // The goods set out before the new amount is set. The counter must hold back the 500 and
        // show "100" as long as pieces are in the air, here after half a second.
        effect.CollectResource("steel", from);
        counters[1].Set(new InventoryItem("steel", 500, 1000));
        Frames(10, 0.05);
        Assert.Equal("100", counters[1].Text);
        var (pieces, nearest) = (effect.Object.Children.Count, float.MaxValue);
        Assert.True(pieces > 1);
        while (effect.Object.Children.Count > 0)
        {
            Frames(1, 0.05);
            foreach (var piece in effect.Object.Children.Select(piece => new Vector2(piece.Position.X, piece.Position.Y)))
            {
                // The circle lies round the middle of the way, with the whole distance as its
                // radius. That is twice what it takes to reach both ends, which leaves room for a
                // curve.
                Assert.InRange(Vector2.Distance(piece, (from + to) / 2), 0, Vector2.Distance(from, to));
                nearest = Math.Min(nearest, Vector2.Distance(piece, to));
            }
        }
        // Places are read once a frame and a piece disappears when it arrives, so coming within a
        // fifth of the way has to be enough.
        Assert.InRange(nearest, 0, 0.2f * Vector2.Distance(from, to));
        Frames(20, 0.05);
        Assert.Equal("500", counters[1].Text);

        static Vector2 PlaceOf(Element counter) => new(counter.Object.Position.X, counter.Object.Position.Y);
    }

    [Theory]
    [InlineData("HeroPromotionThumbnail", 0, true)]
    [InlineData("HeroPromotionButton", 0, true)]
    [InlineData("HeroPromotionFullScreen", 0, true)]
    [InlineData("HeroLevelUpPopup", 0, true)]
    [InlineData("HeroPromotedPopup", 0, true)]
    [InlineData("HeroPromotedStar", 0, true)]
    [InlineData("HeroUnlockedPopup", 0, true)]
    [InlineData("BoostsUpgrade", 6, false)]
    [InlineData("BoostEquipped", 1, false)]
    [InlineData("BoostCrafting", 1, false)]
    [InlineData("PartCrafting", 1, false)]
    public void What_heroes_live_through_is_played_by_name_with_the_things_it_is_about(string effect, int things, bool stays)
    {
        // Effects without things get an empty list, and then no `Photo` may appear at all. The
        // others must show the same pictures in the same order.
        Sprite[] pictures = [.. Enumerable.Range(0, things).Select(_ => new Icon("", "M0,0 L1,0 L1,1 Z"))];
        var place = Show(new Holder { Size = new(300) });
        // Catches what is logged while the effect plays, so that a single line fails the test at
        // its end.
        using var log = Log.Capture();
        InterfaceEffect.Play(place, effect, pictures);
        Until(() => place.Object.Children.Count > 0);
        Assert.Equal(pictures, place.Object.FindAll<Photo>().Select(photo => photo.Sprite));
        Frames(60, 0.05);
        // After three seconds some effects must still stand in their place, while the others must
        // have removed all they made.
        Assert.Equal(stays, place.Object.Children.Count > 0);
        Assert.Empty(log.Lines);
    }

    [Theory]
    [InlineData("Store/Offer", true)]
    [InlineData("", true)]
    [InlineData("../Models/tank", false)]
    [InlineData("Store/../../Models", false)]
    [InlineData("/etc", false)]
    public void Parts_of_the_interface_come_from_its_own_folder_only(string path, bool isFound)
    {
        // The refused paths are registered just as they would read behind "UI/": "../Models/tank"
        // becomes "UI/../Models/tank" and "/etc" becomes "UI//etc". A plain lookup would find
        // them, so a null answer proves that the path itself was turned down.
        string[] registered = ["UI", "UI/Store/Offer", "Models/tank", "UI/../Models/tank", "UI//etc", "UI/Store/../../Models"];
        foreach (var known in registered)
            Engine.Assets.Current.Register($"{known}/UI_Prefab_0", () => new Holder());
        List<Template?> answers = [];
        InflatableUIAssetController.LoadTemplateAsset(path, answers.Add);
        Until(() => answers.Count > 0);
        // A refused path is answered, too, with null, and each request is answered once.
        Assert.Equal(isFound, Assert.Single(answers) is not null);
    }
}
