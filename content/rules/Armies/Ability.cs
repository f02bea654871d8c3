namespace Kelvarn.Content.Rules;

/// <summary>What a hero can do besides shooting.</summary>
/// <param name="Kind">How it works: one of the kinds that battles know.</param>
/// <param name="Effect">What it is good for: Attack, Heal, Buffs or Debuffs.</param>
/// <param name="Look">The effect that shows it.</param>
sealed record Ability(string Kind, string Effect, string Look)
{
    /// <summary>The numbers of the kind.</summary>
    public required Rows Numbers { get; init; }

    /// <summary>A blinded hero misses with it.</summary>
    public bool IsAimed { get; init; }

    /// <summary>The effect that stays on its owner while it waits for the player's word.</summary>
    public string Waiting { get; init; } = "";

    /// <summary>Seconds for which it streams from its owner's barrel; 0 for what doesn't.</summary>
    public float Streams { get; init; }

    /// <summary>Seconds that an owner who has to aim takes before he fires.</summary>
    const float AimTime = 0.3f;

    float Shown => Streams > 0 ? Streams : 2;

    /// <summary>The ground shakes where it hits.</summary>
    bool IsHeavy => Effect == "Attack" && Look == "blast";

    /// <summary>What the owner's gun would do in so many seconds. Tables count in shots, and guns differ in those.</summary>
    public readonly record struct Fire(float Seconds);

    public static Ability Attack(string kind, string look, Rows numbers) => new(kind, "Attack", look) { Numbers = numbers };

    public static Ability Heal(string kind, Rows numbers) => new(kind, "Heal", "repair") { Numbers = numbers };

    public static Ability Buff(string kind, string look, Rows numbers) => new(kind, "Buffs", look) { Numbers = numbers };

    public static Ability Debuff(string kind, string look, Rows numbers) => new(kind, "Debuffs", look) { Numbers = numbers };

    string Sound => Effect switch
    {
        "Attack" => "rocket",
        "Heal" => "repair",
        "Debuffs" => "weaken",
        _ => Look == "shield" ? "shield_up" : "rally",
    };

    public Rows Row(Hero owner)
    {
        var data = new Rows();
        foreach (var (field, number) in Numbers)
            data.Add(field, number is Fire fire ? MathF.Round(fire.Seconds * owner.Weapon.MeanRate, 2) : number);
        return new Rows()
            .With("type", Kind)
            .With("asset_name", Streams > 0 ? $"{Look}_stream" : Look)
            .With("muzzle_fx", Streams > 0 ? true : null)
            .With("audio_name", Sound)
            .With("used_ability_asset_name", Waiting)
            .With("used_ability_audio_name", Waiting.Length > 0 ? "shield_up" : "")
            .With("fx_init_duration", Shown)
            .With("fx_init_delay", IsAimed ? AimTime : null)
            .With("animation_duration", IsAimed ? AimTime : Shown)
            .With("optional_animation_out", IsAimed ? "Fire" : "")
            .With("hit_asset_name", $"{Look}_hit")
            .With("hit_audio_asset_name", Effect == "Attack" ? "explosion_small" : "")
            .With("hit_duration_fx", 2)
            .With("camera_animation", "Ability")
            .With("camera_animation_delay", IsAimed ? AimTime : null)
            .With("camera_hit_animation", IsHeavy ? "Blow" : "")
            .With("is_ally_hit", Effect is "Heal" or "Buffs" ? true : null)
            .With("required_aiming", IsAimed ? true : null)
            .With("localization_key", $"ABILITY_{owner.Name.ToUpperInvariant()}")
            .With("description_localization_key", $"ABILITY_DOES_{Kind.ToUpperInvariant()}")
            .With("effects", new[] { Effect })
            .With("effect_localization_keys", new[] { $"STAT_ABILITY_TYPE_{Effect.TrimEnd('s').ToUpperInvariant()}" })
            .With("data", data);
    }
}
