namespace Kelvarn.Inbox;

using Kelvarn.Crates.Serialization;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Mail;
using Kelvarn.Store;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>How a battle went: who won, who fought, and what it brought or cost.</summary>
public sealed class BattleLogReportDetailsController : Content<MailDetailsPayload>
{
    readonly ReportPage page;
    readonly BattleLogVsController vsController = new();
    readonly BattleLogBattleDetailsController battleDetailsController = new();
    readonly BattleLogRewardsController rewardsController = new();
    readonly Label nothingLost = new(Phrase.Key("INBOX_NOTHING_LOST")) { Name = "NothingLost", Align = Anchor.Center };

    public BattleLogReportDetailsController() =>
        AddChildren(page = new ReportPage([vsController], [nothingLost, battleDetailsController, rewardsController]));

    /// <summary>Whether a mail tells of a battle.</summary>
    public static bool Tells(string kind) => kind.StartsWith("report_pv", StringComparison.Ordinal)
        || kind is MailDefinition.WarDepotAttackVictory or MailDefinition.WarDepotAttackDefeat
            or MailDefinition.WarDepotDefenseVictory or MailDefinition.WarDepotDefenseDefeat or MailDefinition.WarDepotBeginMining;

    public override void Load(MailDetailsPayload payload)
    {
        var (kind, data) = (payload.Mail.TuningKey, ReportMailData.Decode(payload.Data));
        var isDefending = kind is MailDefinition.PVPDefenseVictory or MailDefinition.PVPDefenseDefeat
            or MailDefinition.WarDepotDefenseVictory or MailDefinition.WarDepotDefenseDefeat;
        var isVictory = DefinitionSystem.Instance.Tables.Mails.Find(kind)?.IsDefeatReport == false;
        var (player, enemy) = (Fighter.Player(data), Fighter.Enemy(data.PveTuningKey, data.Attacker, data.AttackerGuild, data.CommanderKey, data.EnemyLevel));
        page.Load(payload, data, DepotBattleReport.Read(payload.Data).Lane is { } lane ? Fighter.Depot(lane.TuningId) : enemy);
        vsController.Load(isDefending ? enemy : player, isDefending ? player : enemy, isVictory);
        battleDetailsController.SetUpSquadSlots(
            isDefending, isDefending ? data.EnemySquad : data.PlayerSquad, isDefending ? data.PlayerSquad : data.EnemySquad);
        rewardsController.Load(data, wasLost: isDefending);
        nothingLost.Active = kind == MailDefinition.PVPDefenseDefeat && payload.Mail.TellsOfBase && !data.Looted.Any();
        DepotLanesPanel.CountFight(payload, battleDetailsController);
    }
}

/// <summary>Against whom it was, where and when.</summary>
sealed class BattleLogHeaderController : ReadingLine
{
    readonly FoePicture enemyImage = new(isSmall: true) { Inset = 1 };
    readonly Label enemyName = new() { Grow = new(1, 0) }, locationText = new("", TextKind.Value), timeText = new("", TextKind.Value);

    public BattleLogHeaderController()
    {
        (Height, Padding, Spacing) = (46, new Edges(8, 0, 14, 0), 8);
        Object.Add(new Image(Plates.Row) { TakesPointer = false });
        AddChildren(
            new Holder { Size = new(50, 40), Children = [new Image(Plates.Enemy) { Inset = 0, TakesPointer = false }, enemyImage] },
            enemyName, new Sign("pin", 20), locationText, new Holder { Width = 4 }, new Sign("time", 20), timeText);
    }

    public void Load(Player.Mail mail, ReportMailData data, Fighter subject)
    {
        enemyImage.Show(subject);
        enemyName.Phrase = subject.Name;
        locationText.Phrase = Phrase.Key("INBOX_LOCATION_TEXT", data.Location.X, data.Location.Y);
        timeText.Value = InboxMailListItemController.DateOf(mail);
    }
}

/// <summary>Both commanders, and which of them won.</summary>
sealed class BattleLogVsController : VerticalLayout
{
    static readonly Plate bandOfVictory = new() { Top = Palette.Blue, Bottom = Palette.DarkBlue, Edge = Palette.Edge };
    static readonly Plate bandOfDefeat = new() { Top = Palette.Red, Bottom = Palette.DarkRed, Edge = Palette.Edge };

    readonly Holder faces = new() { Height = 276 };
    readonly HorizontalLayout band = new() { Height = 72, Padding = new Edges(14, 0), Spacing = 10, Align = Anchor.Left };

    public BattleLogVsController() => AddChildren(faces, band);

    public void Load(Fighter attacker, Fighter defender, bool isVictory)
    {
        foreach (var old in faces.Object.Children.Concat(band.Object.Children).ToArray())
            old.Destroy();
        var (leftWins, leftIsOwn) = (attacker.IsEnemy != isVictory, !attacker.IsEnemy);
        faces.AddChildren(
            new Image(new Duel(leftWins, leftIsOwn)) { Inset = 0, TakesPointer = false },
            MakeFace(attacker, isRight: false, leftWins),
            MakeFace(defender, isRight: true, !leftWins),
            new Image(new Duel(leftWins, leftIsOwn, isBorder: true)) { Inset = 0, TakesPointer = false });
        band.AddChildren(
            new Image(isVictory ? bandOfVictory : bandOfDefeat) { Inset = 0, IsFree = true, TakesPointer = false },
            new Image { Place = Place.FillTop, Position = new(0, -5), Size = new(0, 3), Colour = Palette.Amber, IsFree = true, TakesPointer = false },
            new Image { Place = Place.FillBottom, Position = new(0, 5), Size = new(0, 3), Colour = Palette.Amber, IsFree = true, TakesPointer = false },
            MakeLevel(attacker),
            MakeName(attacker, Anchor.Left),
            new Label(Phrase.Key(isVictory ? "BATTLE_VICTORY" : "BATTLE_DEFEAT"), TextKind.Title)
            {
                Name = "Outcome",
                FontSize = 48,
                Height = 60,
                InCapitals = true,
                HasEdge = true,
                Colour = Palette.Cream,
                Align = Anchor.Center,
            },
            MakeName(defender, Anchor.Right),
            MakeLevel(defender));
    }

    /// <summary>The winner is large and in the light, the loser smaller. They look at each other.</summary>
    static Photo MakeFace(Fighter fighter, bool isRight, bool hasWon)
    {
        var (height, aside) = hasWon ? (372, 0.26f) : (306, 0.21f);
        var at = isRight ? 1 - aside : aside;
        // The picture fades below: the band hides that part.
        var face = new Photo
        {
            Place = new(new(at, 0), new(at, 0), new(0.5f, 0)), Position = new(0, -0.16f * height), Size = new(height * 16 / 15, height),
        };
        if (isRight)
            face.Object.LocalScale = new(-1, 1, 1);
        fighter.ShowFace(face, hasWon);
        return face;
    }

    static Label MakeLevel(Fighter fighter) => new($"{fighter.Level}", TextKind.Button) { Colour = Palette.Amber, HasEdge = true };

    static VerticalLayout MakeName(Fighter fighter, Anchor align) => new()
    {
        Grow = new(1, 0),
        Align = align,
        Children =
        [
            new Label(fighter.Name) { Height = 26, Align = align, IgnoreLocalizationAligment = true, HasShadow = true },
            new Label(Markup.Plain(fighter.Guild), TextKind.Caption)
            {
                Height = 20, Align = align, IgnoreLocalizationAligment = true, Active = fighter.Guild.Length > 0,
            },
        ],
    };
}

/// <summary>What the battle brought the player, or cost him.</summary>
sealed class BattleLogRewardsController : VerticalLayout
{
    readonly HorizontalLayout currencyRewardContainer = new() { Spacing = 8 };
    readonly GridLayout itemRewardContainer = new() { Columns = 5, Cell = new(0, 112), Spacing = 8 };

    public BattleLogRewardsController()
    {
        Spacing = 8;
        AddChildren(currencyRewardContainer, itemRewardContainer);
    }

    /// <summary>Goods are shown as such, whether they were taken or given as a reward.</summary>
    public void Load(ReportMailData data, bool wasLost)
    {
        var rewards = data.Rewards.Stack().ToLookup(RewardSums.IsCurrency);
        Load(data.Looted.Concat(rewards[true].Select(goods => (goods.RewardItem, (long)goods.Quantity))), rewards[false], wasLost);
    }

    public void Load(IEnumerable<(string Item, long Amount)> goods, IEnumerable<CrateRewardItem> rewards, bool wasLost)
    {
        foreach (var old in currencyRewardContainer.Object.Children.Concat(itemRewardContainer.Object.Children).ToArray())
            old.Destroy();
        var items = DefinitionSystem.Instance.Tables.InventoryItems;
        foreach (var good in goods.GroupBy(good => good.Item))
        {
            if (items.Find(good.Key) is { } resource)
                currencyRewardContainer.AddChildren(new MailResourceItem(resource, good.Sum(part => part.Amount), wasLost));
        }
        foreach (var reward in rewards)
        {
            var tile = new RewardItemUI();
            itemRewardContainer.AddChildren(tile);
            tile.Load(reward);
        }
        currencyRewardContainer.Active = currencyRewardContainer.Object.Children.Count > 0;
        itemRewardContainer.Active = itemRewardContainer.Object.Children.Count > 0;
    }
}

/// <summary>Goods that somebody carried off.</summary>
sealed class MailResourceItem : Holder
{
    static readonly Plate lost = new() { Top = Colour.Hex("5C302A"), Bottom = Colour.Hex("2A1614"), Cut = 12, Edge = Palette.Edge };

    /// <summary>On that ground the usual red is hard to read.</summary>
    static readonly Colour lostAmount = Colour.Hex("FF8F7A");

    public MailResourceItem(InventoryItemDefinition item, long amount, bool wasLost)
    {
        (Name, Height, Grow) = (item.ItemKey, 130, new(1, 0));
        var picture = new Photo { Inset = new(8, 4, 8, 38), Colour = wasLost ? Colour.Hex("D8D0CA") : Colour.White };
        AddChildren(
            new Image(wasLost ? lost : Plates.Card) { Inset = 0, TakesPointer = false },
            picture,
            new Label($"{(wasLost ? "\u2212" : "+")}{amount:N0}", TextKind.Title)
            {
                Place = Place.FillBottom,
                Position = new(0, 4),
                Size = new(-16, 38),
                Align = Anchor.Center,
                Colour = wasLost ? lostAmount : Palette.Green,
                HasEdge = true,
            });
        picture.ShowItem(item);
    }
}
