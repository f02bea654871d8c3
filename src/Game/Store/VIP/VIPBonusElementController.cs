namespace Kelvarn.Store;

using System.Globalization;
using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>One of the things that a VIP does better than others.</summary>
public sealed class VIPBonusElementController : ReadingLine
{
    readonly Image background;
    readonly Photo picture;
    readonly Label bonusText, bonusValueText;

    public VIPBonusElementController()
    {
        (Height, Padding, Spacing) = (62, new Edges(8, 0, 18, 0), 12);
        background = Object.Add(new Image { TakesPointer = false });
        AddChildren(
            new Holder { Size = new(78, 56), Children = [picture = new Photo { Inset = new(0, -2) }] },
            bonusText = new Label { Grow = new(1, 0) },
            bonusValueText = new Label("", TextKind.Button) { Align = Anchor.Right });
    }

    public void Load(VIPBonusDefinition vipBonus, int index)
    {
        background.Colour = Palette.Shade(index % 2 == 1 ? 28 : 12);
        var isActive = PlayerSystem.Instance.PlayerVIP.IsVIPActive();
        (bonusText.Colour, bonusValueText.Colour) = isActive ? (Palette.Text, Palette.Green) : (Palette.Quiet, Palette.Quiet);
        picture.Colour = isActive ? Colour.White : Colour.Hex("9A9A9A");
        if (DefinitionSystem.Instance.Tables.ResearchBonuses.Find(vipBonus.BonusType) is not { } bonus)
        {
            (bonusText.Value, bonusValueText.Value) = ($"{vipBonus.BonusType} does not exist.", "--");
            return;
        }
        bonusText.Phrase = Phrase.Key(bonus.LocalizationKey);
        bonusValueText.Phrase = Write(bonus, vipBonus.BonusMinValue);
        picture.Load(AssetLoadMethod.AsyncLoad, (id, show) => ResearchAsset.GetResearchSprite(bonus.IconAsset, id, show));
    }

    /// <summary>Also what takes less time or costs less is a gain, as its name says.</summary>
    static Phrase Write(ResearchBonusDefinition bonus, float value) =>
        bonus.FormulaType != ResearchBonusDefinition.AdditiveType ? $"+{value.ToString("P1", CultureInfo.CurrentCulture)}"
        : bonus.TargetField == ResearchBonusDefinition.TargetFieldFreeTime ? Phrase.Key("VIP_BONUS_MINUTES", $"+{value / 60}")
        : $"+{value}";
}

/// <summary>All that a VIP of a level does better than others.</summary>
sealed class VIPBonusList : VerticalLayout
{
    readonly ItemList<(int Place, VIPBonusDefinition Bonus)> list = new()
    {
        KeyOf = item => item.Bonus.BonusType,
        Rows = { { () => new VIPBonusElementController(), (row, item) => row.Load(item.Bonus, item.Place) } },
    };

    public VIPBonusList() => AddChildren(list);

    public void Load(int level) => list.Items = [.. (DefinitionSystem.Instance.Tables.VIPBonuses.ByLevel.Find(level) ?? []).Index()];
}
