namespace Kelvarn.Battle;

using Kelvarn.AI.Abilities;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Miravoll.Utility;

/// <summary>A mine that somebody has laid, until it bursts.</summary>
public sealed class BattleEntityController : Component
{
    /// <summary>Seconds for which the burst is seen.</summary>
    const float Burst = 2;

    readonly AssetIdUtility loadedAssets = new();
    Component? shown;

    public BattleEntityController(RadialTrapData trap)
    {
        Object.LocalPosition = trap.Position with { Y = 0 };
        // Otherwise nobody would see it among machines.
        Object.LocalScale = new(1.8f);
        Load(BattleArt.Mine, static () => { });
    }

    public void TriggerEntityAction() => Load(BattleArt.BurstingMine, () => Tweens.After(this, Burst, Object.Destroy));

    protected override void Destroyed() => loadedAssets.UnLoadAssets();

    void Load(string name, Action isShown) => loadedAssets.Add(BattleAsset.GetEntitySceneObject(name, (_, template) =>
    {
        if (!IsAlive)
            return;
        shown?.Object.Destroy();
        shown = template?.Make();
        if (shown is not null)
            AddChildren(shown);
        isShown();
    }));
}
