namespace Kelvarn.Battle;

using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>The player has lost: who beat him, what may help the next time, and the ways to repair and to choose his heroes.</summary>
public sealed class DefeatFullscreenController : BattleResultsFullscreenController
{
    const float WinnerHeight = 276;

    readonly AssetIdUtility loadedAssets = new();
    readonly Paragraph tipText = new() { Name = "Tip", Grow = new(1, 0) };
    readonly ActionButton repairButton;
    readonly ActionButton travelHomeButton;

    public DefeatFullscreenController() : base(isVictory: false)
    {
        var tip = new ReadingLine
        {
            Padding = new Edges(16, 12),
            Spacing = 14,
            Children = [new Sign("info", 34) { Colour = Palette.Amber }, tipText],
        };
        tip.Object.Add(new Image(Plates.Tray) { TakesPointer = false });
        Field.AddChildren(new Image(Plates.Gloom) { Place = Place.FillBottom, Size = new(8000, 200), TakesPointer = false });
        Details.AddChildren(tip);
        Buttons.AddChildren(
            new ActionButton(Tone.Grey)
            {
                Name = "Heroes", Label = Phrase.Key("BATTLE_MANAGE_HEROES"), Icon = "heroes", Grow = new(1, 0), Clicked = ManageHeroes,
            },
            repairButton = new ActionButton
            {
                Name = "Repair", Label = Phrase.Key("BATTLE_REPAIR_HEROES"), Icon = "repair", Grow = new(1, 0), Clicked = RepairHeroes,
            },
            travelHomeButton = new ActionButton
            {
                Name = "TravelHome", Label = Phrase.Key("BATTLE_CONTINUE"), Icon = "map", Grow = new(1, 0), Clicked = () => GoToNextScene(),
            });
    }

    public override void StartFullScreen()
    {
        base.StartFullScreen();
        // Those who were too broken to take part need it most, and of those who did, news may still be on the way.
        repairButton.Active = Data.Heroes.Any(hero => BattleSystem.CalculateNormalizedHP(hero, hero.FinalHealth) < 1)
            || PlayerSystem.Instance.PlayerHeroes.AllHeroes.Any(hero => hero.IsHeroRepairRequired() && !hero.IsDefenseOnly());
        travelHomeButton.Active = !repairButton.Active;
        var tips = DefinitionSystem.Instance.Tables.Tips.Values.ToList();
        tipText.Phrase = Phrase.Key(tips[Random.Shared.Next(tips.Count)].LocalizationKey);
        var winners = FindWinners(Data.BattleData).ToList();
        foreach (var (index, winner) in winners.Index())
            ShowWinner(winner, (index + 1f) / (winners.Count + 1));
    }

    public void RepairHeroes() => GoToNextScene(Destinations.HeroRepair);

    public void ManageHeroes() => GoToNextScene(Destinations.Heroes);

    protected override void Destroyed() => loadedAssets.UnLoadAssets();

    /// <summary>Who has beaten the player: one or two faces that stand for the defence.</summary>
    static IEnumerable<string> FindWinners(BattleData battle)
    {
        if (battle.Kind is not { IsAgainstPlayers: true })
            return [battle.Target?.Winner ?? ""];
        var heroes = battle.DefenseHeroes.Values
            .Select(hero => DefinitionSystem.Instance.GetHeroDefinition(hero.Name))
            .Where(hero => hero is { DefenseOnly: false })
            .Select(hero => hero!.Key)
            .ToList();
        return heroes.Count > 1 ? [heroes[0], heroes[^1]] : heroes.Count > 0 ? heroes : [battle.EnemyCommander];
    }

    /// <param name="at">Where he stands, as a share of the window's width.</param>
    void ShowWinner(string heroKey, float at)
    {
        if (DefinitionSystem.Instance.GetHeroDefinition(heroKey) is not { } hero)
            return;
        // His picture fades below. He stands on the edge of the panel, which hides that part.
        var image = new Photo
        {
            Name = heroKey,
            Place = new(new(at, 0), new(at, 0), new(0.5f, 0)),
            Position = new(0, -WinnerHeight * 0.16f),
            Size = new(WinnerHeight * 16 / 15, WinnerHeight),
            Active = false,
        };
        Field.AddChildren(image);
        loadedAssets.Add(HeroAsset.GetCommanderHeroSprite(
            hero.Thumbnail,
            image.Object.Id,
            GetPreloadCallback<Sprite>(image.Object.Id, picture => (image.Sprite, image.Active) = (picture, picture is not null))));
    }
}
