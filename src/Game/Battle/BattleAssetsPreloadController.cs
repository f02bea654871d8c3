/*
 * Turns the data of the current battle into load groups, each a set of names with a function that
 * loads one name and reports through done. Groups finds the fighters with FindFighters, then takes
 * models, weapon effects, ability effects and sounds from their definitions. PreloadBattleAssets
 * starts the loading through the base class, so CurrentBattleData has to be set before Groups is
 * read.
 */
namespace Kelvarn.Battle;

using Kelvarn.AI.Platoons;
using Kelvarn.Content;
using Kelvarn.Controllers;
using Kelvarn.Definitions;
using Kelvarn.Systems;
using Miravoll.Assets;
using Miravoll.Utility;

/// <summary>Loads whatever both armies can need, so that nothing is loaded while they fight.</summary>
public sealed class BattleAssetsPreloadController : AssetsPreloadController
{
    protected override IEnumerable<LoadGroup> Groups
    {
        get
        {
            // The getter works all of this out again on each read, so the groups follow whichever
            // battle is current at that moment.
            var battle = BattleSystem.Instance.CurrentBattleData!;
            var (heroes, abilities, troops) = FindFighters(battle);
            PlatoonMetaData[] looks = [.. heroes.Select(hero => hero.ToPlatoonMetaData()), .. troops.Select(troop => troop.ToPlatoonMetaData())];
            var weapons = GetBattleFXNames(looks);
            // Several slots can share an asset, so each name is kept once. Two groups below use
            // the list, one for each value of the flag that GetBuildingObject takes.
            string[] buildings =
                [.. battle.DefenseBuildingSlots.Values.Select(building => building.TuningBattleBuilding.AssetName).Distinct()];
            // Weapons stay grouped by movement type because their loaders need that type beside
            // the name. The strike group holds a single name, which its loader ignores, or none
            // when no ability bombs or strafes. FindSounds can give empty and repeated names,
            // which are removed here.
            return
            [
                Sounds(InterfaceSounds.OfBattle),
                new("Battle-Building", buildings, (name, done) => [BuildingBattleAsset.GetBuildingObject(name, false, (_, _) => done())]),
                new("Battle-Building", buildings, (name, done) => [BuildingBattleAsset.GetBuildingObject(name, true, (_, _) => done())]),
                .. looks.GroupBy(look => look.MovementType, look => look.AssetName).Select(kind => new LoadGroup(
                    "Battle-Unit", [.. kind.Distinct()], (name, done) => LoadModel(kind.Key, name, done))),
                .. weapons.Select(kind => new LoadGroup(
                    "Battle-FX", [.. kind], (name, done) => [MuzzleFlashAsset.GetMuzzleFlashFX(name, kind.Key, (_, _) => done())])),
                .. weapons.Select(kind => new LoadGroup("Battle-FX", [.. kind], (name, done) => LoadHits(name, kind.Key, done))),
                // All others go down in the same way.
                new(
                    "Battle-FX",
                    [.. heroes.Select(hero => hero.MuzzlePrefab).Distinct()],
                    (name, done) => [ExplosionAsset.GetExplosionFX(name, "Tank", (_, _) => done())]),
                .. weapons.Select(kind => new LoadGroup(
                    "Battle-FX",
                    [.. kind.Where(Shots.Flies)],
                    (name, done) => [ProjectileAsset.GetProjectileFX(name, kind.Key, (_, _) => done())])),
                new(
                    "Battle-FX",
                    [.. abilities.SelectMany(AbilityHit.LooksOf).Distinct()],
                    (name, done) => [TankAsset.GetTankAbilityFX(name, (_, _) => done())]),
                new(
                    "Battle-FX",
                    abilities.Any(ability => ability.Data is BombingSpecialAbilityData or StrafingSpecialAbilityData) ? [BattleArt.StrikeRings] : [],
                    (_, done) => SpecialAttackController.LoadAhead(done)),
                new("Battle-Entity", [BattleArt.Mine, BattleArt.BurstingMine], (name, done) => [BattleAsset.GetEntitySceneObject(name, (_, _) => done())]),
                Sounds(FindSounds(battle, [.. heroes, .. troops], abilities).Where(name => name.Length > 0).Distinct()),
                Music(BattleController.GetBattleBGM()),
            ];
        }
    }

    /// <param name="progress">Told after each thing, whether it came or not: what it was, how many are there, and of how many.</param>
    public void PreloadBattleAssets(Action<string, int, int> progress, Action completed) => StartLoading(progress, () =>
    {
        // Comes first, so that whatever the caller does in completed happens after the preload has
        // been closed.
        CompletePreload();
        completed();
    });

    /// <summary>The weapons of all who fight, the player's own first, by how their owners move.</summary>
    public static ILookup<string, string> GetBattleFXNames(IEnumerable<PlatoonMetaData> looks)
    {
        var config = DefinitionSystem.Instance.Tables.GameConfig;
        var own = (
            Kind: config.Get(GameConfigKey.battle_tap_missile_category, absent: ""),
            Weapon: config.Get(GameConfigKey.battle_tap_missile_fx, absent: ""));
        // Distinct compares pairs, not weapons: Tank/a, Tank/a and Biped/a leave a once under Tank
        // and once under Biped. Empty weapons drop out, and so does the player's own when the
        // config has no value for it.
        return looks.Select(look => (Kind: look.MovementType, Weapon: look.MuzzleAsset)).Prepend(own)
            .Where(each => each.Weapon.Length > 0).Distinct()
            .ToLookup(each => each.Kind, each => each.Weapon);
    }

    /// <summary>Whoever sets the battle up begins it.</summary>
    protected override void Started() { }

    /// <summary>Those of both sides, and whom their heroes can call.</summary>
    static (HeroDefinition[] Heroes, SpecialAbilityDefinition[] Abilities, TroopDefinition[] Troops) FindFighters(BattleData battle)
    {
        var tables = DefinitionSystem.Instance.Tables;
        // OfType drops any null from Find, so a name without a definition is left out instead of
        // failing later.
        HeroDefinition[] heroes = [.. Names(battle.DefenseHeroes, battle.OffenseHeroes).Select(tables.Heroes.Find).OfType<HeroDefinition>()];
        SpecialAbilityDefinition[] abilities =
            [.. heroes.Select(hero => tables.SpecialAbilities.Find(hero.SpecialAbility)).OfType<SpecialAbilityDefinition>()];
        // Troops that an ability calls need not be in either side's platoons, so their keys are
        // joined to the platoon names. The second Distinct below is for a troop that is both
        // fielded and called.
        var called = abilities.Select(ability => ability.Data).OfType<TroopSpawnSpecialAbilityData>().Select(call => call.TroopKey);
        return (heroes, abilities,
        [
            .. Names(battle.DefensePlatoons, battle.OffensePlatoons).Concat(called).Distinct()
                .Select(tables.Troops.Find).OfType<TroopDefinition>(),
        ]);

        // Platoons of x and x against x and y give just x and y, since repeats are removed across
        // both sides.
        static IEnumerable<string> Names(params IEnumerable<IReadOnlyDictionary<string, PlatoonData>> sides) =>
            sides.SelectMany(side => side.Values).Select(platoon => platoon.Name).Distinct();
    }

    static IReadOnlyList<AssetId> LoadModel(string movementType, string name, Action done)
    {
        // UnitAsset hands back a list of ids, the other kinds a single id that is wrapped into
        // one.
        switch (movementType)
        {
            case "Biped":
                return UnitAsset.GetSceneObject(name, (_, _) => done());
            case "Tank":
                return [TankAsset.GetSceneObject(name, (_, _) => done())];
            case "Flying":
                return [DroneAsset.GetSceneObject(name, (_, _) => done())];
            case "Vehicle":
                return [VehicleAsset.GetSceneObject(name, (_, _) => done())];
            default:
                // No loader runs for such a movement type, so no callback would ever report this
                // name; done is called at once and there are no ids to return.
                done();
                return [];
        }
    }

    static IReadOnlyList<AssetId> LoadHits(string name, string movementType, Action done) =>
        HitsAsset.GetHitFX(name, movementType, (success, _) =>
        {
            // A missing hit effect is logged but still counts as done, so that one failure does
            // not hold up the rest.
            if (!success)
                Log.Warning($"Preload of {name} failed");
            done();
        });

    /// <summary>
    /// Takes heroes and troops together for the sounds they share as fighters, then picks out the
    /// troops, as the looping fire sound is read from TroopDefinition. An unset tap sound comes
    /// through as an empty name, which the caller has to filter.
    /// </summary>
    static IEnumerable<string> FindSounds(
        BattleData battle, IReadOnlyList<FighterDefinition> fighters, IEnumerable<SpecialAbilityDefinition> abilities)
    {
        var voices = OutcomeVoices.Of(battle);
        return
        [
            .. BattleArt.Sounds,
            .. fighters.SelectMany(fighter => (string[])[fighter.FireAudioAsset, fighter.DeathAudioAsset, fighter.HitAudioAsset]),
            .. fighters.OfType<TroopDefinition>().Select(troop => troop.FireLoopAudioAsset),
            .. abilities.SelectMany(AbilityHit.SoundsOf),
            DefinitionSystem.Instance.Tables.GameConfig.Get(GameConfigKey.battle_tap_hit_sfx, absent: ""),
            voices.Victory,
            voices.Defeat,
        ];
    }
}
