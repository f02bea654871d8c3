namespace Kelvarn.Battle;

using Kelvarn.AI;
using Kelvarn.Definitions;

/// <summary>How it looks and sounds when an ability reaches somebody.</summary>
/// <param name="Duration">In seconds; 0 for as long as any takes.</param>
/// <param name="IsAllyHit">It does him good.</param>
readonly record struct AbilityHit(string Asset, float Duration, string Sound = "", bool IsAllyHit = false)
{
    /// <summary>The names of all effects that an ability can show.</summary>
    public static IEnumerable<string> LooksOf(SpecialAbilityDefinition ability) =>
        All(ability).Select(hit => hit.Asset).Concat([ability.AssetName, ability.UsedAbilityAssetName])
            .Where(name => name.Length > 0).Distinct();

    /// <summary>The names of all sounds that are heard of an ability.</summary>
    public static IEnumerable<string> SoundsOf(SpecialAbilityDefinition ability) =>
        All(ability).Select(hit => hit.Sound).Concat([ability.AudioAssetName, ability.UsedAbilityAudioName])
            .Where(name => name.Length > 0).Distinct().Select(SoundOf);

    public static string SoundOf(string name) => $"Battle_Ability_{name}";

    /// <summary>Some abilities do different things to different people.</summary>
    public static AbilityHit Of(SpecialAbilityDefinition ability, DamageCause cause) => (cause, ability.Data) switch
    {
        (DamageCause.OverloadStun, OverloadSpecialAbilityData stun) =>
            new(stun.OverloadStunAssset, stun.OverloadStunDurationFX, stun.OverloadStunAudioAssset),
        (DamageCause.ThunderStormStun, ThunderStormSpecialAbilityData stun) =>
            new(stun.ThunderstormStunAssset, stun.ThunderstormStunDurationFX, stun.ThunderstormStunAudioAsset),
        (DamageCause.PhalanxAlly, PhalanxAbilityData shield) =>
            new(shield.ShieldAssetName, shield.ShieldDurationFX, IsAllyHit: true),
        (DamageCause.AmmoDumpAlly, AmmoDumpSpecialAbilityData help) => new(help.AllyFX, ability.HitDurationFX, IsAllyHit: true),
        (DamageCause.DamageBuffAlly, DamageBuffSpecialAbilityData help) => new(help.AllyFX, ability.HitDurationFX, IsAllyHit: true),
        (DamageCause.CriticalChanceBuffAlly, CriticalChanceBuffSpecialAbilityData help) =>
            new(help.AllyFX, ability.HitDurationFX, IsAllyHit: true),
        _ => new(ability.HitAssetName, ability.HitDurationFX, ability.HitAudioAssetName, ability.IsAllyHit),
    };

    static IEnumerable<AbilityHit> All(SpecialAbilityDefinition ability) =>
        Enum.GetValues<DamageCause>().Select(cause => Of(ability, cause));
}
