namespace Kelvarn.Troops;

using Kelvarn.Definitions;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>Explains who is strong against whom, as the tables have it.</summary>
public sealed class RPSInfoPopup : Popup
{
    public RPSInfoPopup() => Children =
    [
        new Panel
        {
            Title = Phrase.Key("RPS_INFO_TITLE"),
            Close = Complete,
            Spacing = 6,
            Children =
            [
                new Paragraph(Phrase.Key("RPS_INFO_TEXT")) { IsQuiet = true },
                .. from type in DefinitionSystem.Instance.GetAllRPSTypesDefinitions().Values
                   from strength in type.Modifiers
                   where strength.Value > 1
                   select new StrengthRow(type, strength.Key, strength.Value),
            ],
        },
    ];

    sealed class StrengthRow : ReadingLine
    {
        public StrengthRow(RPSTypeDefinition type, string target, float factor)
        {
            (Height, Padding, Spacing) = (56, new Engine.Edges(14, 0), 12);
            Object.Add(new Engine.Image(Plates.Row) { TakesPointer = false });
            var (icon, targetIcon) = (new RPSIconController(), new RPSIconController());
            AddChildren(icon, new Label(Phrase.Key(type.LocalizationKey)) { Grow = new(1, 0) });
            icon.Load(type, 32, unlocked: true, active: true);
            AddChildren(new Sign("forward", 24) { Colour = Palette.Green });
            if (DefinitionSystem.Instance.Tables.RPSTypes.Find(target) is { } beaten)
            {
                AddChildren(targetIcon, new Label(Phrase.Key(beaten.LocalizationKey)) { Grow = new(1, 0) });
                targetIcon.Load(beaten, 32, unlocked: true, active: true);
            }
            AddChildren(new Label($"+{MathF.Round((factor - 1) * 100)}%") { Colour = Palette.Green, Align = Engine.Anchor.Right });
        }
    }
}
