namespace Kelvarn.Map;

using Kelvarn.Convoys;
using Kelvarn.Crates.Serialization;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;
using Quorvel.App;

/// <param name="ChangeContentAction">Leads to what they bring.</param>
public sealed record TravelSquadPayload(Convoy Convoy, Action ChangeContentAction);

/// <param name="ChangeContentAction">Leads back to the squad.</param>
public sealed record ConvoyResourcesPayload(CrateRewards CrateReward, IReadOnlyList<RecipeComponent> LootItems, Action ChangeContentAction);

/// <summary>Who is in a squad that comes home, and how far it is.</summary>
public sealed class TravelSquadPopupContent : Content<TravelSquadPayload>
{
    readonly SquadCards squad = new();
    readonly WaitBar progress = new();
    Action? changeContentAction;

    public TravelSquadPopupContent() => AddChildren(new VerticalLayout
    {
        Place = Place.Fill, Spacing = 10, Children = [new PageHead("TRAVEL_SQUAD", "gift", "TRAVEL_CARGO", OnSwitchToResourcesClicked), squad, progress],
    });

    public override void Load(TravelSquadPayload payload)
    {
        changeContentAction = payload.ChangeContentAction;
        progress.Timer = payload.Convoy.StateAt(Manager.ServerNowUtc);
        switch (payload.Convoy.ConvoyPayload)
        {
            case BattleConvoyPayload battle:
                squad.Load(battle.HeroSlots.Values, battle.PlatoonSlots.Values);
                break;
            case WarDepotConvoyPayload depot:
                squad.Load(depot.HeroSlots.Values, depot.TroopSlots.Values);
                break;
            default:
                squad.Load([], []);
                break;
        }
    }

    public void OnSwitchToResourcesClicked() => changeContentAction?.Invoke();
}

/// <summary>What a squad brings home.</summary>
public sealed class ConvoyResourcesPopupContent : Content<ConvoyResourcesPayload>
{
    readonly ResourcesPopupContent resources = new("");
    readonly Paragraph nothing = new(Phrase.Key("TRAVEL_NO_CARGO")) { IsQuiet = true };
    Action? changeContentAction;

    public ConvoyResourcesPopupContent() => AddChildren(new VerticalLayout
    {
        Place = Place.Fill, Spacing = 10, Children = [new PageHead("TRAVEL_CARGO", "people", "TRAVEL_SQUAD", OnSwitchToSquadClicked), resources, nothing],
    });

    public override void Load(ConvoyResourcesPayload payload)
    {
        changeContentAction = payload.ChangeContentAction;
        resources.Load(payload.LootItems, payload.CrateReward);
        nothing.Active = !resources.Active;
    }

    public void OnSwitchToSquadClicked() => changeContentAction?.Invoke();
}

/// <summary>What a page shows, and the way to the other one.</summary>
sealed class PageHead : ReadingLine
{
    public const float Tall = 56;

    public PageHead(string title, string icon, string other, Action clicked)
    {
        (Height, Spacing) = (Tall, 12);
        AddChildren(
            new SectionTitle(Phrase.Key(title).InCapitals) { Grow = new(1, 0) },
            new ActionButton(Tone.Grey) { Name = other, Height = Tall, Icon = icon, Label = Phrase.Key(other), Clicked = clicked });
    }
}
