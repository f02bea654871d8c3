namespace Kelvarn.Queues;

using Kelvarn.Base;
using Kelvarn.Convoys;
using Kelvarn.Definitions;
using Kelvarn.Heroes;
using Kelvarn.Player;
using Kelvarn.Server;
using Kelvarn.Tutorial;
using Kelvarn.UI;
using Lingrel;

/// <summary>The hero whom a garage repairs, or a garage that is free.</summary>
public sealed class HeroRepairQueueItem : QueueItem<HeroRepairQueue>
{
    readonly ReadingLine heroPanel;
    readonly Label heroLevelText;
    readonly TierStars tierStars;
    readonly HeroHealthBar health;
    bool wasFree;

    public HeroRepairQueueItem() => Facts =
    [
        heroPanel = new ReadingLine
        {
            Height = 20,
            Children =
            [
                heroLevelText = new Label("", TextKind.Value) { Colour = Palette.Amber, Grow = new(1, 0) },
                tierStars = new TierStars(TierStars.OfHeroes, 14),
            ],
        },
        health = new HeroHealthBar(),
    ];

    protected override void Show(HeroRepairQueue entry)
    {
        if (Home.PlayerBuildingsByInstance.GetValueOrDefault(entry.BuildingId) is not { } garage)
            return;
        Name = entry.BuildingId;
        Introduce(garage);
        var repair = garage.GetHeroRepair();
        heroPanel.Active = health.Active = repair is not null;
        if (repair?.GetHeroData() is { } hero && Player.FindActivity(ActivityKind.HeroRepair, repair.HeroId) is { } work)
            ShowHero(hero, work);
        else
            ShowIdle(garage);
    }

    protected override void Destroyed() => MarkFree(false);

    /// <summary>Lessons about repairs begin where a hero can be brought in.</summary>
    void MarkFree(bool isFree)
    {
        const string ready = "repair_queue";
        if (isFree)
            GameContextSystem.Existing?.RegisterUIReady(ready);
        else if (wasFree)
            GameContextSystem.Existing?.UnRegisterUIReady(ready);
        wasFree = isFree;
    }

    void ShowHero(PlayerHeroData hero, Activity work)
    {
        MarkFree(false);
        var definition = Definitions.GetHeroDefinition(hero.DefinitionKey);
        heroLevelText.Phrase = Phrase.Key("TROOPTRAINING_TROOP_LVL_NUM_LABEL", hero.Level);
        tierStars.Tier = hero.Tier;
        (health.HeroId, health.Health) = (hero.InstanceId, HeroHealthBar.GetHealth(hero));
        if (definition is not null)
            ShowFace(definition, FactionLight.Of(definition.Faction));
        SetDialog(
            work.Timer.IsExpired() ? QueueState.CompleteQueue : QueueState.InProgressQueue,
            Phrase.Key(definition?.LocalizationKey ?? ""));
        Follow(work);
    }

    void ShowIdle(PlayerBuilding garage)
    {
        MarkFree(true);
        health.HeroId = "";
        ShowPicture(garage);
        var isNeeded = Player.PlayerHeroes.DamagedHeroes.Count > 0;
        var next = isNeeded ? null : FindNextToCome();
        if (isNeeded)
            SetDialog(QueueState.IdleQueue);
        else if (next is var (_, heroes))
            Say(Phrase.Key("QUEUE_REPAIR_COMING", string.Join(", ", heroes)));
        else
            Say(Phrase.Key("QUEUE_REPAIR_NOBODY"));
        Offer(
            "repair",
            Phrase.Key("HERO_REPAIR_ACTION"),
            () => HeroRepairInfo.Open(garage, HeroRepairInfo.ExpectedViewWhenClosed.QueueManager),
            isNeeded && !Home.PlayerUpgrades.ContainsKey(garage.InstanceId));
        if (next is not null)
            ShowTime(next.Value.Squad.GetLastState());
        WaitForBuilders(garage);
    }

    /// <summary>The first squad on its way home that has somebody for the garage, and their names.</summary>
    static (Convoy Squad, IReadOnlyList<Phrase> Heroes)? FindNextToCome()
    {
        var damaged = Player.PlayerHeroes.DamagedTravellers.Select(hero => hero.DefinitionKey).ToHashSet();
        return Player.PlayerConvoys.Convoys.Values
            .Where(squad => !squad.IsExpired() && squad.Heroes.Any(hero => damaged.Contains(hero.Type)))
            .MinBy(squad => squad.GetLastState()!.FinalTime) is { } next
            ? (next, [.. next.Heroes.Where(hero => damaged.Contains(hero.Type)).Select(hero => NameOf(hero.Type))])
            : null;

        static Phrase NameOf(string hero) => Phrase.Key(Definitions.GetHeroDefinition(hero)?.LocalizationKey ?? "");
    }
}
