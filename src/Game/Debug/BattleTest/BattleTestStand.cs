/*
 * Sets up the systems that the battle test reaches through their Instance, such as BattleSystem
 * and the two HUD systems, and adds the controller from the callback given to SampleBase.
 */
namespace Kelvarn.Debug;

using Kelv.Systems;
using Kelvarn.Battle;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;

/// <summary>The battle test without a service behind it.</summary>
public sealed class BattleTestStand : Component
{
    public BattleTestStand() => Children =
    [
        new SampleBase(() => AddChildren(new BattleTestController())),
        new BattleSystem(),
        new FullscreenSystem(),
        new PopupSystem(),
        new BackKey(),
        new TopHudSystem(),
        new BottomHudSystem(),
    ];
}
