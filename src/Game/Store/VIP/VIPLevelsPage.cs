namespace Kelvarn.Store;

using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>Every VIP level; the one that is open shows what it brings.</summary>
public sealed class VIPLevelsPage : Element
{
    readonly ItemList<VIPLevelDefinition> levels;
    int opened;

    public VIPLevelsPage()
    {
        Object.Add(new Image(Plates.Screen));
        AddChildren(new Scroller
        {
            Inset = 0,
            Children =
            [
                levels = new ItemList<VIPLevelDefinition>(new VerticalLayout { Spacing = 6, Padding = 12 })
                {
                    KeyOf = level => level.Level,
                    Rows = { { () => new VIPLevelInfoController(), (row, level) => row.Load(level, level.Level == opened, Open) } },
                },
            ],
        });
    }

    /// <summary>Begins with the player's own level.</summary>
    public void Show()
    {
        Active = true;
        opened = PlayerSystem.Instance.PlayerVIP.Level;
        levels.Items = [.. DefinitionSystem.Instance.Tables.VIPLevels.Values.Where(level => level.Level > 0).OrderBy(level => level.Level)];
    }

    protected override void Created() => PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => levels.Refresh());

    void Open(int level)
    {
        opened = level;
        levels.Refresh();
    }
}

/// <summary>A VIP level by its name, with its bonuses below it while it is open.</summary>
public sealed class VIPLevelInfoController : VerticalLayout
{
    readonly Button head;
    readonly Label levelText;
    readonly Sign arrow;
    readonly VIPBonusList content;

    public VIPLevelInfoController()
    {
        head = new Button { Height = 60 };
        head.Object.Add(new Image(Plates.Card));
        head.Object.Add(new ButtonSFXController());
        head.Object.Add(new ReadingLine { Padding = new Edges(18, 0, 14, 0), Spacing = 12 });
        head.AddChildren(levelText = new Label { Grow = new(1, 0) }, arrow = new Sign("", 26) { Colour = Palette.Quiet });
        AddChildren(head, content = new VIPBonusList());
    }

    public void Load(VIPLevelDefinition level, bool isOpen, Action<int> open)
    {
        var vip = PlayerSystem.Instance.PlayerVIP;
        var tables = DefinitionSystem.Instance.Tables;
        Name = head.Name = $"Level{level.Level}";
        head.Clicked = () => open(level.Level);
        levelText.Colour = isOpen ? Palette.Amber : Palette.Text;
        arrow.Icon = isOpen ? "up" : "down";
        levelText.Phrase = level.Level > vip.Level
            ? Phrase.Key(
                "VIP_LEVEL_NOT_ACQUIRED",
                level.Level,
                StringUtility.FancyFormat(
                    (tables.VIPLevels.Find($"{VIPLevelDefinition.VIP_Key_Prefix}{level.Level - 1}")?.VIPPoints ?? 0) - vip.InventoryVIPPoints))
            : Phrase.Key("VIP_LEVEL_ACQUIRED", level.Level);
        content.Active = isOpen;
        if (isOpen)
            content.Load(level.Level);
    }
}
