namespace Kelvarn.Heroes;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;

/// <summary>What keeps a hero from a battle, or nearly does.</summary>
public enum HeroCondition
{
    Ready,
    Damaged,
    OutOfAction,
    Repairing,
    Traveling,
    Defending,

    /// <summary>Its level is too low for where it shall go.</summary>
    TooLow,

    /// <summary>Its level is high enough for where it shall go.</summary>
    HighEnough,
}

/// <summary>The small sign on a hero's picture that tells its condition; there is none on a hero who is ready.</summary>
public sealed class HeroConditionSign : Holder
{
    static readonly Plate plate = new() { Top = Palette.Shade(72), Bottom = Palette.Shade(72), Cut = 6 };

    readonly Sign sign;

    public HeroConditionSign(float size = 30)
    {
        Size = new(size);
        Object.Add(new Image(plate) { TakesPointer = false });
        AddChildren(sign = new Sign("", size * 0.74f));
        Condition = HeroCondition.Ready;
    }

    public HeroCondition Condition
    {
        get;
        set
        {
            field = value;
            Active = value != HeroCondition.Ready;
            (sign.Icon, sign.Colour) = value switch
            {
                HeroCondition.Damaged => ("warning", Palette.Amber),
                HeroCondition.OutOfAction => ("skull", Palette.Red),
                HeroCondition.Repairing => ("repair", Palette.Blue),
                HeroCondition.Traveling => ("convoy", Palette.Text),
                HeroCondition.Defending => ("defend", Palette.Text),
                HeroCondition.TooLow => ("lock", Palette.Red),
                HeroCondition.HighEnough => ("mine", Palette.Green),
                _ => ("", Palette.Text),
            };
        }
    }

    /// <param name="isRepairing">It stands in a building that repairs it.</param>
    public static HeroCondition Of(HeroState state, float health, bool isRepairing) =>
        isRepairing || state == HeroState.Repairing ? HeroCondition.Repairing
        : state == HeroState.Reinforcing ? HeroCondition.Defending
        : state == HeroState.Traveling ? HeroCondition.Traveling
        : IsOutOfAction(health) ? HeroCondition.OutOfAction
        : health < 1 ? HeroCondition.Damaged
        : HeroCondition.Ready;

    public static HeroCondition Of(PlayerHeroData hero) => Of(
        hero.State,
        hero.NormalizedHP,
        PlayerSystem.Instance.PlayerRepairQueue.RepairBaysByHeroId.ContainsKey(hero.InstanceId));

    static bool IsOutOfAction(float health) =>
        DefinitionSystem.Instance.GetHeroDamageStateDefinitionByPercent(health)?.StateName
            == HeroDamageStateDefinition.Incapacitated;
}
