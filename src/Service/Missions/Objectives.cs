namespace Kelvarn.Service.Missions;

using Kelvarn.Definitions;
using Kelvarn.Heroes;
using Kelvarn.Missions;
using Kelvarn.Player;
using Kelvarn.Service.Players;
using Kelvarn.Service.Rewards;
using Kelvarn.Service.Scripts;
using Kelvarn.Service.Storage;

/// <summary>Advises players what to do next, and pays for what they have done, each objective once.</summary>
sealed class Objectives(Claims claims, Rules rules, TimeProvider time) : IScripts, IBeginning, IConsequence
{
    public void Begin(Turn turn)
    {
        if (turn.Player.Get<ReachedObjectives>().All is null)
            turn.Player.Set(new ReachedObjectives(new Dictionary<string, ReachedObjective>()));
    }

    /// <summary>Only who plays himself needs advice.</summary>
    public void Draw(Player player)
    {
        if (player.Get<ReachedObjectives>().All is null)
            return;
        var standing = new Turn(player, rules.Tables, time.Now).GetStanding();
        foreach (var (building, level) in standing.SharedLevels)
        {
            player.Reach(Deeds.LevelOf(building), level);
            player.Reach(Deeds.CountOf(building), standing.Buildings.Count(one => one.Type == building && one.Level > 0));
        }
        foreach (var hero in player.Get<HeroCamp>().Heroes.Values)
            player.Reach(Deeds.HeroLevel, HeroTraining.GetLevel(rules.Tables, hero.XP));
        var guide = GuideOf(player, rules.Tables, standing);
        var advice = new Advice(new RecommendedObjectives(guide.FindNextGoal()?.Name ?? "", guide.FindNextStep()?.Name ?? ""));
        if (player.Get<Advice>() != advice)
            player.Set(advice);
    }

    public Answer<Crate> Collect(Turn turn, CollectObjective order)
    {
        if (turn.Tables.Objectives.Find(order.Objective) is not { } objective)
            return new Refused("unknown_objective");
        if (IsTaken(turn.Player, objective.Name))
            return new Refused("already_claimed");
        var guide = GuideOf(turn.Player, turn.Tables, turn.GetStanding());
        return guide.IsOpen(objective) && guide.IsReached(objective) ? Pay(turn, objective) : new Refused("nothing_to_claim");
    }

    public Answer<IReadOnlyList<Crate>> Collect(Turn turn, CollectAllObjectives order)
    {
        var guide = GuideOf(turn.Player, turn.Tables, turn.GetStanding());
        var done = turn.Tables.Objectives.Regular.Where(objective => guide.IsOpen(objective) && guide.IsReached(objective)).ToList();
        return done.Count > 0 ? done.ConvertAll(objective => Pay(turn, objective)) : new Refused("nothing_to_claim");
    }

    public Answer<Crate> Collect(Turn turn, CollectZoneMastery order)
    {
        var (player, tables, _) = turn;
        if (tables.ObjectiveCategories.Find(order.Category) is not { } category
            || tables.Objectives.ByCategory.Find(order.Category) is not { } objectives
            || !objectives.All(objective => objective.IsZoneMastery && IsTaken(player, objective.Name)))
            return new Refused("nothing_to_claim");
        if (IsTaken(player, category.Name))
            return new Refused("already_claimed");
        if (category.Name == tables.GameConfig.Get(GameConfigKey.class_rps_prerequisites, absent: ""))
            player.Reach(TroopDefinition.GetClassObjective(tables.GameConfig), 1);
        return Give(turn, category.Name, category.RecipeReward);
    }

    static Guide GuideOf(Player player, Tables tables, PlayerStanding standing)
    {
        var taken = player.Get<ReachedObjectives>().All;
        return new Guide(tables, standing, player.GetCount, name => taken?.GetValueOrDefault(name)?.IsCollected == true);
    }

    static bool IsTaken(Player player, string name) =>
        player.Get<ReachedObjectives>().All?.GetValueOrDefault(name)?.IsCollected == true;

    Crate Pay(Turn turn, ObjectiveDefinition objective)
    {
        turn.Player.Grow(turn.Tables, "achievement", objective.PowerValue, objective.VictoryPoints);
        var scaling = objective.IsZoneMastery ? DailyTasks.GetScaling(turn) : 1;
        return Give(turn, objective.Name, objective.Reward, scaling) with { ObjectiveKey = objective.Name };
    }

    Crate Give(Turn turn, string name, string reward, int times = 1)
    {
        var taken = turn.Player.Get<ReachedObjectives>().All ?? new Dictionary<string, ReachedObjective>();
        turn.Player.Set(new ReachedObjectives(taken.With(name, new ReachedObjective(true, turn.Now))));
        return claims.Give(turn, reward, times);
    }
}
