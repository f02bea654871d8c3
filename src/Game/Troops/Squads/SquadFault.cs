namespace Kelvarn.Troops;

using Kelvarn.Definitions;
using Kelvarn.Heroes;
using Kelvarn.Systems;
using Lingrel;

/// <summary>Somebody in a squad who can't be sent any more.</summary>
sealed record SquadFault(string Slot, Phrase Name, Phrase Reason)
{
    /// <param name="squad">The keys of heroes and troops by their places.</param>
    public static SquadFault? Find(IReadOnlyDictionary<string, string> squad, int minimumHeroLevel)
    {
        var (player, definitions) = (PlayerSystem.Instance, DefinitionSystem.Instance);
        foreach (var (slot, key) in squad)
        {
            if (definitions.GetTroopDefinition(TroopKey.Parse(key).Name) is { } troop)
            {
                if (player.PlayerTroopContracts.TroopContracts.GetValueOrDefault(key)?.Count is not { } count
                    || squad.Values.Count(used => used == key) > count)
                    return new(slot, Phrase.Key(troop.LocalizedName), Phrase.Key("REFUSED_NOT_ENOUGH_TROOPS"));
                continue;
            }
            var hero = player.PlayerHeroes.HeroesByDefinitionKey.GetValueOrDefault(key);
            if (FindReason(hero, minimumHeroLevel) is { } reason)
                return new(slot, Phrase.Key(definitions.GetHeroDefinition(key)?.LocalizationKey ?? ""), Phrase.Key(reason));
        }
        return null;
    }

    static string? FindReason(PlayerHeroData? hero, int minimumLevel) => hero switch
    {
        null => "REFUSED_UNKNOWN_HERO",
        { State: HeroState.Traveling } => "ATTACK_SQUAD_TRAVELING_HERO_BODY_POPUP_TEXT",
        { State: not HeroState.Idle } => "REFUSED_HERO_BUSY",
        _ when !hero.CanFight() => "ATTACK_SQUAD_REPAIR_HERO_BODY_POPUP_TEXT",
        _ when hero.Level < minimumLevel => "REFUSED_HERO_TOO_WEAK",
        _ => null,
    };
}
