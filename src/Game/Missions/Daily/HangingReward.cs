namespace Kelvarn.DailyReward;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>A reward on the pallet of its parachute: what comes later still hangs higher.</summary>
sealed class HangingReward : Element
{
    static readonly Plate tagPlate = new() { Top = Palette.Steel, Bottom = Palette.DarkSteel, Cut = 8, Edge = Palette.Edge };
    static readonly Plate goldenTag = new()
    {
        Top = Colour.Hex("4A3A18"),
        Bottom = Colour.Hex("2A200C"),
        Cut = 8,
        Edge = Palette.Amber,
    };

    readonly Photo parachute;
    readonly Photo ground;
    readonly Image light;
    readonly DayContents reward;
    readonly Label bonus;
    readonly Sign taken;

    /// <param name="chute">The picture of its parachute.</param>
    /// <param name="caption">When it comes.</param>
    public HangingReward(string chute, Phrase caption, bool isGolden)
    {
        parachute = new Photo { Inset = new Edges(0, 0, 0, 36) };
        Assets.Current.Load<Sprite>($"Pictures/{chute}", picture => parachute.Sprite = picture);
        ground = new Photo { Active = false };
        light = new Image(Glow.White) { Colour = Colour.Hex("FFE9A8B0"), Inset = new Edges(40, -30, 40, 0), Active = false, TakesPointer = false };
        AddChildren(
            parachute,
            light,
            ground,
            reward = new DayContents(() => new RewardItemUI { IsBare = true }) { IsPallet = true },
            taken = new Sign("check", 90) { Colour = Palette.Green, Active = false },
            new ReadingLine
            {
                Place = Place.Bottom,
                Height = 40,
                Padding = new Edges(14, 0, 12, 0),
                Spacing = 18,
                Children =
                [
                    new Image(isGolden ? goldenTag : tagPlate) { Inset = 0, IsFree = true, TakesPointer = false },
                    new Label(caption) { Height = 30, InCapitals = true },
                    bonus = new Label { Height = 30, FontSize = 24, Colour = Palette.Amber, Active = false },
                ],
            });
    }

    /// <summary>The place of the goods on the pallet.</summary>
    public Edges RewardInset
    {
        init => reward.Inset = value;
    }

    public Edges ParachuteInset
    {
        init => parachute.Inset = value;
    }

    /// <summary>The place of a pallet that no longer hangs at its parachute. What lies on it is lit from behind.</summary>
    public Edges PalletInset
    {
        init
        {
            (ground.Inset, ground.Active, light.Active) = (value, true, true);
            Assets.Current.Load<Sprite>("Pictures/pallet", picture => ground.Sprite = picture);
        }
    }

    public float CountSize
    {
        init => reward.CountSize = value;
    }

    /// <summary>The player has it.</summary>
    public bool IsTaken
    {
        set => taken.Active = value;
    }

    /// <param name="hasBonus">The player gets it several times, for his days in a row.</param>
    public void Load(DailyLoginRewardDefinition? day, bool hasBonus)
    {
        Active = day is not null;
        if (day is null)
            return;
        reward.Load(day);
        bonus.Value = $"x{day.StreakMultiplier}";
        bonus.Active = hasBonus && day.StreakMultiplier > 1;
    }
}

/// <summary>All that a day brings: the first thing large, and beside it what comes with it.</summary>
/// <param name="makeTile">A place for one of them.</param>
sealed class DayContents(Func<RewardItemUI> makeTile) : Element
{
    const float Lesser = 0.6f;
    const float SmallestCount = 22;
    const float Gap = 6;

    readonly List<RewardItemUI> tiles = [];

    /// <summary>How large the number beside the first thing is.</summary>
    public float CountSize { private get; set; } = 24;

    /// <summary>Things stand on its lower edge; else each fills its part from top to bottom.</summary>
    public bool IsPallet { private get; init; }

    public void Load(DailyLoginRewardDefinition day)
    {
        var things = DefinitionSystem.Instance.GetRecipeDefinition(day.RecipeId)?.Output ?? [];
        while (tiles.Count < things.Count)
        {
            var tile = makeTile();
            (tile.Place, tile.CountSize) = (Place.BottomLeft, Math.Max(CountSize * ShareOf(tiles.Count), SmallestCount));
            tiles.Add(tile);
            AddChildren(tile);
        }
        foreach (var (i, tile) in tiles.Index())
        {
            tile.Active = i < things.Count;
            if (tile.Active)
                tile.Load(things[i]);
        }
        Arrange();
    }

    protected override void SizeChanged() => Arrange();

    static float ShareOf(int place) => place == 0 ? 1 : Lesser;

    void Arrange()
    {
        var (room, shown, from) = (Box.ActualSize, tiles.Count(tile => tile.Active), 0f);
        var unit = (room.X - Gap * (shown - 1)) / (1 + Lesser * (shown - 1));
        foreach (var (i, tile) in tiles.Take(shown).Index())
        {
            var width = unit * ShareOf(i);
            (tile.Position, tile.Size) = (new(from, 0), new(width, IsPallet && shown > 1 ? Math.Min(width, room.Y) : room.Y));
            from += width + Gap;
        }
    }
}
