/*
 * Builds the objects of a battle scene and ties them together. The constructor makes the
 * BattleInstance first, then the buildings, units and views that depend on it, sets who hears of
 * its events, and adds them as Children along with the BattleController that loads and starts the
 * battle. The input components go straight onto Object.
 */
namespace Kelvarn.Battle;

using Kelv.Systems;
using Kelvarn.AI.Gamehost.AIEventHandlers;
using Kelvarn.AI.Gamehost.Components;
using Kelvarn.Debug;
using Kelvarn.Engine;
using Kelvarn.InputHandling;

/// <summary>The field of battle as the player sees it: from behind his own army, over both.</summary>
public sealed class BattleScene : Component
{
    /// <summary>
    /// Supplies the usual progress handler and buildings; the other constructor takes both as
    /// factories, so that a caller can put in its own, made for the same battle.
    /// </summary>
    public BattleScene() : this(
        battle => new BattleProgressHandler { Battle = battle }, battle => new BattleBuildingInteractionController { Battle = battle })
    {
    }

    /// <param name="follow">Makes what carries the end of the battle to whom it concerns.</param>
    /// <param name="build">Makes what raises the defender's buildings.</param>
    public BattleScene(
        Func<BattleInstance, BattleProgressHandler> follow, Func<BattleInstance, BattleBuildingInteractionController> build)
    {
        var camera = new Camera { Name = "Camera", FieldOfView = 38, Near = 4, Far = 260 };
        var battle = new BattleInstance();
        var buildings = build(battle);
        var units = new UnitControllerRoyale { Battle = battle, Buildings = buildings };
        var views = new BattleHandler { UnitController = units, BuildingManager = buildings };
        var progress = follow(battle);
        // It comes first: it still needs those who fall.
        var fire = new BattleFire { Battle = battle, Units = units, Buildings = buildings };
        var view = new FieldView(camera, from: new(40.5f, 66, -40)) { Battle = battle, Crowd = units.Crowd, Buildings = buildings };
        var aftermath = new Aftermath { Units = units, Buildings = buildings, Fire = fire, View = view };
        progress.Concluded = aftermath.Show;
        var assets = new BattleAssetsPreloadController();
        var taps = new BattleTapInpuHandler { Battle = battle };
        // Empty unless the developer menu is offered; spread below, it then adds neither a handler
        // nor a child.
        BattleOverlay[] overlays = DeveloperMenu.Instance.IsOffered ? [new() { Units = units }] : [];
        // BattleInstance tells them in this order, so the views have dealt with an event before
        // progress does, which matters for the one that ends the battle.
        battle.EventHandlers = [fire, views, progress, .. overlays];
        Children =
        [
            view,
            new UISystem(),
            battle,
            buildings,
            units,
            views,
            progress,
            assets,
            fire,
            taps,
            aftermath,
            .. overlays,
            new BattleController { BattleInstance = battle, UnitController = units, Progress = progress, Assets = assets, Aftermath = aftermath },
        ];
        Object.Add(new InputHandlerManager { InputHandlersGOs = [taps.Object] });
        Object.Add(new SceneInputController { SceneCamera = camera, TouchPlane = new() { PlaneY = 0, ScreenScale = 0.5f } });
    }
}
