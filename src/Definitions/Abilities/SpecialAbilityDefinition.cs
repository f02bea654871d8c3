/*
 * Reads one row of the "specialAbilities" table into an immutable description of a hero's ability.
 * The columns for looks, sounds and timing are copied straight into properties, while the nested
 * "data" map goes to SpecialAbilityData.Read, which chooses a class for it by the row's type. If
 * that yields nothing, the ability is still loaded, with a warning in the log and Data left null.
 * The Tables part at the end owns the table and hands it SpecialAbilityDefinition.Read as the way
 * to turn a row into a definition.
 */
namespace Kelvarn.Definitions;

/// <summary>A hero's ability: how it looks and sounds, and what it does.</summary>
public sealed record SpecialAbilityDefinition
{
    // What an ability can do, and the names of that for players.
    public const string ABILITY_TYPE_ATTACK = "Attack";
    public const string ABILITY_TYPE_HEAL = "Heal";
    public const string ABILITY_TYPE_BUFF = "Buffs";
    public const string ABILITY_TYPE_DEBUFF = "Debuffs";
    /// <summary>
    /// The four keys from here on pair with the four constants above in the same order; a new sort
    /// of ability needs one of each.
    /// </summary>
    public const string ABILITY_TYPE_ATTACK_LOC_KEY = "STAT_ABILITY_TYPE_ATTACK";
    public const string ABILITY_TYPE_HEAL_LOC_KEY = "STAT_ABILITY_TYPE_HEAL";
    public const string ABILITY_TYPE_BUFF_LOC_KEY = "STAT_ABILITY_TYPE_BUFF";
    public const string ABILITY_TYPE_DEBUFF_LOC_KEY = "STAT_ABILITY_TYPE_DEBUFF";

    public required string Key { get; init; }

    /// <summary>One of <see cref="SpecialAbilityType"/>.</summary>
    public string Type { get; init; } = "";

    public string AssetName { get; init; } = "";
    public string AudioAssetName { get; init; } = "";
    public float MainFXDuration { get; init; }
    public float MainFXDelay { get; init; }
    public string UsedAbilityAssetName { get; init; } = "";
    public string UsedAbilityAudioName { get; init; } = "";
    public float AnimationDelay { get; init; }
    public float AnimationDuration { get; init; }
    public string OptionalAnimationIn { get; init; } = "";
    public string OptionalAnimationOut { get; init; } = "";
    public string CameraAnimation { get; init; } = "";
    public float CameraAnimationDelay { get; init; }
    public string CameraHitAnimation { get; init; } = "";
    public string HitAssetName { get; init; } = "";
    public string HitAudioAssetName { get; init; } = "";
    public float HitDurationFX { get; init; }
    public bool IsAllyHit { get; init; }
    public bool IsMuzzleFX { get; init; }

    /// <summary>A blinded hero misses with it.</summary>
    public bool RequiredAiming { get; init; }

    public string LocalizationKey { get; init; } = "";
    public string DescriptionLocalizationKey { get; init; } = "";
    public IReadOnlyList<string> Effects { get; init; } = [];
    /// <summary>
    /// Read from a column of its own, apart from Effects. The lengths of the two lists aren't
    /// compared, so an index into one needs its own check before it is used on the other.
    /// </summary>
    public IReadOnlyList<string> EffectLocalizationKeys { get; init; } = [];

    /// <summary>The kind's own numbers; none when the row is incomplete.</summary>
    public ISpecialAbilityData? Data { get; init; }

    public static SpecialAbilityDefinition Read(Row row)
    {
        var type = row.Text("type");
        // Both a missing "data" entry and one that isn't a map fail the pattern and give null.
        // With a map, the type decides: "heal" gives a HealSpecialAbilityData, while "Heal"
        // matches no constant and gives null as well. Named puts the numbers under the ability's
        // key, which becomes their AbilityKey.
        var data = row.Find("data") is { IsMap: true } numbers
            ? SpecialAbilityData.Read(type, numbers.Named(row.Key))
            : null;
        // One message covers both causes, missing numbers and an unknown type, and quotes the type
        // to help tell them apart. It only warns, so one incomplete row doesn't stop the reading
        // here; whoever uses Data has to expect null.
        if (data is null)
            Log.Warning($"[SpecialAbilityDefinition] The ability {row.Key} does nothing: it has no numbers of the kind '{type}'");
        // Records compare by value, but a Data object such as HealSpecialAbilityData compares by
        // reference, so reading the same row twice gives two definitions that aren't equal.
        // Compare Key to find out whether two are the same ability.
        return new SpecialAbilityDefinition
        {
            Key = row.Key,
            Type = type,
            AssetName = row.Art("asset_name", AssetKinds.SpecialAbilities),
            AudioAssetName = row.Art("audio_name", AssetKinds.AbilitySounds),
            MainFXDuration = row.Float("fx_init_duration"),
            MainFXDelay = row.Float("fx_init_delay"),
            UsedAbilityAssetName = row.Art("used_ability_asset_name", AssetKinds.SpecialAbilities),
            UsedAbilityAudioName = row.Art("used_ability_audio_name", AssetKinds.AbilitySounds),
            AnimationDelay = row.Float("animation_delay"),
            AnimationDuration = row.Float("animation_duration"),
            OptionalAnimationIn = row.Text("optional_animation_in"),
            OptionalAnimationOut = row.Text("optional_animation_out"),
            CameraAnimation = row.Text("camera_animation"),
            CameraAnimationDelay = row.Float("camera_animation_delay"),
            CameraHitAnimation = row.Text("camera_hit_animation"),
            HitAssetName = row.Art("hit_asset_name", AssetKinds.SpecialAbilities),
            HitAudioAssetName = row.Art("hit_audio_asset_name", AssetKinds.AbilitySounds),
            HitDurationFX = row.Float("hit_duration_fx"),
            IsAllyHit = row.Flag("is_ally_hit"),
            IsMuzzleFX = row.Flag("muzzle_fx"),
            RequiredAiming = row.Flag("required_aiming"),
            LocalizationKey = row.Text("localization_key"),
            DescriptionLocalizationKey = row.Text("description_localization_key"),
            Effects = row.Texts("effects"),
            EffectLocalizationKeys = row.Texts("effect_localization_keys"),
            Data = data,
        };
    }
}

public sealed partial class Tables
{
    public Table<SpecialAbilityDefinition> SpecialAbilities { get; } =
        new("specialAbilities", "GetSpecialAbilityDefinition", SpecialAbilityDefinition.Read);
}
