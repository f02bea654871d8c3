namespace Kelvarn.Missions;

using System.Numerics;
using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Miravoll.Utility;

/// <summary>What waits for those who finish a whole set of tasks: a hero with his vehicle, his dog tags, and what comes with them.</summary>
sealed class PrizeBanner : Element
{
    const float Floor = 30;

    readonly Image backgroundImage;
    readonly Photo heroImage;
    readonly Photo vehicleImage;
    readonly RewardItemUI premierReward;
    readonly RewardLine rewards;
    readonly ScrollView strip;
    readonly ScrollForMoreArrowController stripFrame;
    readonly Holder note;
    readonly VerticalLayout foot;
    readonly Sign done;
    readonly float side = 1;
    (string Template, string Recipe, bool IsOver) shown;

    public PrizeBanner()
    {
        Height = 392;
        AddChildren(
            backgroundImage = new Image(Rays.Steel) { Inset = 0, Covers = new(0.5f), TakesPointer = false },
            // His face reaches the upper edge.
            heroImage = new Photo { Place = Place.Bottom, Covers = new(0.5f, 0.1f) },
            vehicleImage = new Photo { Place = Place.Bottom, Position = new(-5, 22), Size = new(410, 270) },
            new Image(Plates.Gloom) { Place = Place.FillBottom, Height = 130, TakesPointer = false },
            note = new Holder { Place = Place.FillTop, Position = new(0, -10), Size = new(-32, 34) },
            premierReward = new RewardItemUI { Place = Place.TopRight, Position = new(-16, -54), Size = new(150), CountSize = 36 },
            stripFrame = new ScrollForMoreArrowController(
                strip = new ScrollView
                {
                    Name = "Rewards", Place = Place.Fill, IsHorizontal = true, IsVertical = false, StartsAtEnd = true,
                    Children = [rewards = new RewardLine { TileSize = 62 }],
                },
                arrowSize: 32)
            {
                Place = Place.TopRight, Position = new(-16, -212), Size = new(300, 62),
            },
            done = new Sign("check", 130) { Place = Place.TopRight, Position = new(-60, -90), Colour = Palette.Green, Active = false },
            foot = new VerticalLayout { Place = Place.FillBottom, Padding = new Edges(16, 0, 16, 12), Spacing = 6 });
        rewards.Strip = strip.Box;
    }

    /// <summary>What is given stands on the left, and the hero on the right.</summary>
    public bool BeginsLeft
    {
        init
        {
            if (!value)
                return;
            side = -1;
            vehicleImage.Position = new(5, 22);
            (premierReward.Place, premierReward.Position) = (Place.TopLeft, new(16, -54));
            (stripFrame.Place, stripFrame.Position, strip.Content.Place) = (Place.TopLeft, new(16, -212), Place.FillLeft);
            (done.Place, done.Position) = (Place.TopLeft, new(60, -90));
        }
    }

    /// <summary>Stands in the upper corner.</summary>
    public Element Note
    {
        set
        {
            value.Place = Place.Fill;
            note.AddChildren(value);
        }
    }

    public Element Foot
    {
        set => foot.AddChildren(value);
    }

    /// <param name="look">The key of the template that tells who stands where, and before what.</param>
    /// <param name="recipe">The key of what is given.</param>
    /// <param name="isOver">It was given, or can't be had any more.</param>
    /// <param name="isTaken">It was given.</param>
    public void Load(string look, string recipe, bool isOver = false, bool isTaken = false)
    {
        done.Active = isTaken;
        if (shown == (look, recipe, isOver))
            return;
        shown = (look, recipe, isOver);
        var definitions = DefinitionSystem.Instance;
        var premier = definitions.Tables.Recipes.Find(recipe).GetPremierReward();
        premierReward.Active = premier is not null && !isOver;
        stripFrame.Active = !isOver;
        if (premier is not null)
            premierReward.Load(premier);
        rewards.Load(recipe, component => component != premier);
        if (definitions.GetHeaderTemplateDefinition(look) is { } template)
            Dress(template);
    }

    void Dress(HeaderTemplateDefinition template)
    {
        backgroundImage.ShowGround(template);
        var hero = DefinitionSystem.Instance.GetHeroDefinition(template.ShowcasedHero);
        (heroImage.Active, vehicleImage.Active) = (hero is not null, hero is not null);
        if (hero is null)
            return;
        heroImage.Load(AssetLoadMethod.AsyncLoad, (id, show) => HeroAsset.GetHeroProfileSprite(hero.Thumbnail, id, show));
        vehicleImage.Load(AssetLoadMethod.AsyncLoad, (id, show) => HeroAsset.GetFreeHeroVehicleSprite(hero.Vehicle, id, show));
        heroImage.PlaceBy(template, Height, side: side);
        heroImage.Position += new Vector2(0, Floor);
    }
}
