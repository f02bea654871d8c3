namespace Kelvarn.Troops;

using System.Globalization;
using Kelvarn.Battle;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;

/// <summary>What a platoon in a line-up is good for, and how much that helps it against the one that it faces.</summary>
public sealed class CardInfoController : Holder
{
    static readonly Plate chip = new() { Top = Palette.DarkGreen, Bottom = Palette.DarkGreen, Cut = 6, Edge = Palette.Edge };
    static readonly Plate border = new() { Top = Palette.Night, Bottom = Palette.Night, Cut = 8, Edge = Palette.Edge };
    static readonly Plate chosenBorder = new() { Top = Palette.Night, Bottom = Palette.Night, Cut = 8, Edge = Palette.Amber };

    readonly List<RPSIconController> rpsIconControllers = [];
    readonly ReadingLine rpsIconContent;
    readonly Image bonusImage;
    readonly Label bonusText;
    readonly Image defaultSelectedSlot;
    readonly Image selectedSlot;
    readonly Image selectedFrame;

    public CardInfoController()
    {
        Size = new(138, 62);
        AddChildren(
            defaultSelectedSlot = new Image(border) { Inset = 0, TakesPointer = false },
            selectedSlot = new Image(chosenBorder) { Inset = 0, TakesPointer = false, Active = false },
            rpsIconContent = new ReadingLine
            {
                Place = Place.FillTop,
                Position = new(0, -3),
                Size = new(-12, 30),
                Spacing = 4,
                Align = Anchor.Center,
            },
            bonusImage = new Image(chip) { Place = Place.Bottom, Position = new(0, 3), Size = new(76, 26), TakesPointer = false },
            bonusText = new Label("", TextKind.Value)
            {
                Place = Place.Bottom,
                Position = new(0, 3),
                Size = new(120, 26),
                Align = Anchor.Center,
            },
            selectedFrame = new Image(Plates.Chosen) { Inset = -3, TakesPointer = false, Active = false });
    }

    /// <summary>Without an attacker there is nothing to tell, and without a defender no bonus.</summary>
    public void Load(PlatoonData? attackerData, PlatoonData? defenderData)
    {
        rpsIconContent.Active = bonusImage.Active = false;
        bonusText.Value = "--";
        if (attackerData is null)
            return;
        var (bonus, icons) = Compare(attackerData, defenderData);
        rpsIconContent.Active = RPSIcons.Show(rpsIconContent, rpsIconControllers, icons) > 0;
        bonusImage.Active = bonus > 0;
        if (bonus > 0)
            bonusText.Value = $"+{bonus.ToString("P0", CultureInfo.CurrentCulture)}";
    }

    public void SetCardBorder(bool isActive) => (selectedSlot.Active, defaultSelectedSlot.Active) = (isActive, !isActive);

    public void ActiveFrame(bool isActive) => selectedFrame.Active = isActive;

    protected override void Created() => Load(null, null);

    /// <summary>All classes of the attacker: whether each counts already, and whether it helps against the defender.</summary>
    static (float Bonus, List<(Definitions.RPSTypeDefinition Type, bool Unlocked, bool Active)> Icons) Compare(
        PlatoonData attacker, PlatoonData? defender)
    {
        var bonus = 0f;
        List<(Definitions.RPSTypeDefinition, bool, bool)> icons = [];
        foreach (var tag in attacker.PlatoonMetaData.TargetTags)
        {
            if (DefinitionSystem.Instance.Tables.RPSTypes.Find(tag) is not { } type)
                continue;
            var unlocked = attacker.WeaponData.DamageTags.Contains(type.RPSType);
            var active = false;
            if (unlocked && defender is not null)
            {
                foreach (var (_, factor) in type.Modifiers.Where(each => defender.PlatoonMetaData.TargetTags.Contains(each.Key)))
                    (bonus, active) = (bonus + factor - 1, true);
            }
            icons.Add((type, unlocked, active));
        }
        return (bonus, icons);
    }
}
