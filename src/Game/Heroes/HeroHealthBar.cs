namespace Kelvarn.Heroes;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;

/// <summary>The health that a hero has left, coloured by how badly it is damaged. It grows while the hero is being repaired.</summary>
public sealed class HeroHealthBar : Element, IUpdated
{
    readonly Bar bar;

    public HeroHealthBar()
    {
        Height = 10;
        AddChildren(bar = new Bar(Tone.Green) { Inset = 0 });
    }

    /// <summary>The hero whose repair it follows, by the id that he keeps; nobody when it only shows what it was given.</summary>
    public string HeroId { get; set; } = "";

    /// <summary>Called whenever <see cref="Health"/> is another.</summary>
    public Action<float>? Changed { get; set; }

    /// <summary>From 0 to 1.</summary>
    public float Health
    {
        get;
        set
        {
            if (DefinitionSystem.Instance.GetHeroDamageStateDefinitionByPercent(value) is not { } state)
                return;
            var isNew = field != value;
            field = bar.Amount = value;
            bar.Tone = ToneOf(state.StateName);
            if (isNew)
                Changed?.Invoke(value);
        }
    } = -1;

    /// <summary>The health of a hero as far as its repair has come.</summary>
    public static float GetHealth(PlayerHeroData hero) =>
        PlayerSystem.Instance.PlayerRepairQueue.RepairBaysByHeroId.GetValueOrDefault(hero.InstanceId) is { } repair
            ? hero.NormalizedHP + (1 - hero.NormalizedHP) * repair.State.Progress()
            : hero.NormalizedHP;

    public void Update()
    {
        if (HeroId.Length > 0
            && PlayerSystem.Instance.PlayerRepairQueue.RepairBaysByHeroId.ContainsKey(HeroId)
            && PlayerSystem.Instance.PlayerHeroes.GetHeroDataByInstanceId(HeroId) is { } hero)
            Health = GetHealth(hero);
    }

    static Tone ToneOf(string stateName) => stateName switch
    {
        HeroDamageStateDefinition.Healthy => Tone.Green,
        HeroDamageStateDefinition.DamagedLight => Tone.Amber,
        _ => Tone.Red,
    };
}
