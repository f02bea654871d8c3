/*
 * Keeps the platform's drop and a tappable sign in step with the player's daily reward. UpdateData
 * runs when the model has loaded and again on each PlayerChangedEvent, in whichever order these
 * come. A tap reaches OpenSupplyDropView in two ways: through the sign's Clicked, or through the
 * input handler, which looks for the platform above whatever was hit.
 */
namespace Kelvarn.ResourceArea;

using System.Numerics;
using Kelvarn.Base;
using Kelvarn.DailyReward;
using Kelvarn.Engine;
using Kelvarn.InputHandling;
using Kelvarn.Map;
using Kelvarn.Systems;
using Kelvarn.UI;

/// <summary>
/// Where the supplies come down that the player gets for each day on which he plays. They lie there, under a sign, for as long as he
/// can have them.
/// </summary>
public sealed class SupplyDropPlatformController : Component
{
    const float SignHeight = 2.6f;

    SceneObject? drop;
    MapSign? supplyDropMarker;

    /// <summary>The player has come to look.</summary>
    public Event<SupplyDropPlatformController> SupplyDropTap { get; } = new();

    public void OpenSupplyDropView()
    {
        SupplyDropTap.Raise(this);
        DailyLoginPopupController.Open();
    }

    protected override void Started()
    {
        // Added before the model is asked for, so a tap has something to hit while the model is
        // still loading.
        Object.Add(new BoxCollider { Center = new(0, 0.9f, 0), Size = new(5.4f, 2, 5.4f) });
        Assets.Current.Load<Template>("Models/supply_platform", template =>
        {
            // The platform can be destroyed during the load, and nothing may be added to it then.
            if (!IsAlive || template?.Make() is not ModelView platform)
                return;
            platform.Paint = Palette.DarkBlue;
            AddChildren(platform);
            drop = platform.Group("drop");
            UpdateData();
        });
        PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => UpdateData());
    }

    void UpdateData()
    {
        var reward = PlayerSystem.Instance.PlayerDailyReward;
        var isAvailable = reward.IsDailyRewardPopupUnlocked() && reward.HasSomethingToTake();
        // A player change can come before the model, while drop is still null; the load callback
        // calls UpdateData again to catch up.
        drop?.Active = isAvailable;
        if (isAvailable)
            CreateMarker();
        else
            supplyDropMarker?.Object.Destroy();
    }

    void CreateMarker()
    {
        // A destroyed sign stays in the field, so a test for null alone would keep a new one from
        // being made.
        if (supplyDropMarker is { IsAlive: true })
            return;
        supplyDropMarker = new MapSign("gift", Tone.Amber)
        {
            Name = "SupplyDrop",
            Target = Object.Position + new Vector3(0, SignHeight, 0),
            Clicked = OpenSupplyDropView,
        };
        supplyDropMarker.Attach(this);
        Object.FindAbove<SignRoom>()?.Add(supplyDropMarker);
    }
}

/// <summary>Taps on the place where supplies come down.</summary>
public sealed class SupplyDropPlatformInputHandler : Component, IInputHandler
{
    public InputState OnTap(PointerInfo info)
    {
        if (info.HitGO?.FindAbove<SupplyDropPlatformController>() is not { } platform)
            return InputState.Unhandled;
        platform.OpenSupplyDropView();
        return InputState.Handled;
    }
}
