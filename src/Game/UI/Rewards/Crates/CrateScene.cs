namespace Kelvarn.UI;

using Kelvarn.Crates.Serialization;
using Kelvarn.Definitions;
using Kelvarn.Engine;

/// <param name="Crate">What is opened.</param>
/// <param name="Rewards">All that flies out, in its order.</param>
/// <param name="Ended">Comes once, however the player leaves the scene.</param>
/// <param name="Title">The key of a name for it; without one it has its own.</param>
public sealed record CrateSceneData(RewardBundleDefinition Crate, CrateRewards Rewards, Action Ended, string Title = "");

/// <summary>
/// A crate that the player has won bursts. A tap leads to the next step at once; nothing is lost by it, as all of it is his already.
/// </summary>
public sealed class CrateScene : Popup<CrateSceneData>
{
    readonly BurstingCrate crate = new();
    bool hasEnded;

    public CrateScene()
    {
        AnimationController = null;
        crate.Ended.Subscribe(this, _ =>
        {
            Complete();
            End();
        });
        var hurry = new Button { Name = "Hurry", Place = Place.Fill, Clicked = crate.Hurry };
        hurry.Object.Add(new Image { Colour = Colour.Clear });
        // Over the whole window, not only its middle.
        var window = new Holder { Place = Place.Fill };
        window.AddChildren(hurry, crate);
        window.Object.SetParent(Object);
        window.Object.SiblingIndex = 0;
    }

    public override void OnShow() => crate.Open(Data);

    public override void OnDismiss() => End();

    protected override void Destroyed() => End();

    void End()
    {
        if (hasEnded)
            return;
        hasEnded = true;
        Data.Ended();
    }
}
