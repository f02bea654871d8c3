namespace Kelvarn.Missions;

using System.Numerics;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>A reward in a strip that can be pushed aside. It tells about itself only while all of its width is to be seen.</summary>
public sealed class MissionRewardItemController : Element
{
    readonly RewardItemUI rewardItemUI;
    readonly Action? inspect;
    Box? containingArea;

    public MissionRewardItemController(float size)
    {
        Size = new(size);
        AddChildren(rewardItemUI = new RewardItemUI { Inset = 0, CountSize = size * RewardLine.CountShare });
        (inspect, rewardItemUI.Clicked) = (rewardItemUI.Clicked, OnClicked);
    }

    /// <param name="containing">What is to be seen of the strip.</param>
    public void Load(RecipeComponent reward, Box containing)
    {
        containingArea = containing;
        rewardItemUI.Load(reward);
    }

    public void OnClicked()
    {
        if (containingArea is null)
            return;
        var (own, strip) = (SidesOf(Box), SidesOf(containingArea));
        if (own.Left >= strip.Left && own.Right <= strip.Right)
            inspect?.Invoke();
    }

    static (float Left, float Right) SidesOf(Box box)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        box.GetCorners(corners);
        return (corners[0].X, corners[2].X);
    }
}
