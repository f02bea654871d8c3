namespace Kelvarn.Missions;

using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Assets;
using Miravoll.Utility;

/// <summary>What the tasks of events are called, and their pictures.</summary>
static class EventTaskLooks
{
    static DefinitionSystem Definitions => DefinitionSystem.Instance;

    /// <summary>What has to be done how often; where it is about somebody, his name stands first.</summary>
    public static Phrase GetTitle(this EventTaskDefinition task)
    {
        var quantity = StringUtility.FancyFormat(task.RequiredQuantity);
        string? name = task.TargetType switch
        {
            EventTaskDefinition.TargetHero or EventTaskDefinition.UseHero or EventTaskDefinition.CollectDogtag =>
                Definitions.GetHeroDefinition(task.TargetId)?.LocalizationKey ?? task.TargetId,
            EventTaskDefinition.UseHeroClass => Definitions.GetRPSTypeDefinition(task.TargetId)?.LocalizationKey ?? task.TargetId,
            _ => null,
        };
        return name is null
            ? Phrase.Key(task.LocalizationKey, quantity)
            : Phrase.Key(task.LocalizationKey, Phrase.Key(name), quantity);
    }

    public static void ShowTask(this Photo picture, EventTaskDefinition task)
    {
        // A class has only a sign, which is loud enough when it is small.
        picture.Scale = new(task.TargetType == EventTaskDefinition.UseHeroClass ? 0.6f : 1);
        picture.Load(AssetLoadMethod.AsyncLoad, (id, show) => Ask(task, id, show));
    }

    static AssetId Ask(EventTaskDefinition task, int id, Action<Sprite?> show)
    {
        switch (task.TargetType)
        {
            case EventTaskDefinition.Spend or EventTaskDefinition.WardepotDonation or EventTaskDefinition.Harvest or EventTaskDefinition.Loot:
                return InventoryAsset.GetInventoryItemSprite(Definitions.Tables.InventoryItems.Find(task.TargetId)?.IconId ?? task.TargetId, id, show);
            case EventTaskDefinition.DestroyUnit:
                return UnitAsset.GetTroopVehicleSprite(task.TargetId, id, show);
            case EventTaskDefinition.PveFaction:
                return FactionBuildings.GetSprite(task.TargetId, id, show);
            case EventTaskDefinition.CollectGear when Definitions.GetHeroPartsDefinition(task.TargetId) is { } part:
                return HeroAsset.GetHeroPartSprite(part.AssetName, id, show);
            case EventTaskDefinition.UseHeroClass:
                return RPSAsset.GetRPSSpriteForBounty(task.TargetId, id, show);
            case EventTaskDefinition.UseHero or EventTaskDefinition.TargetHero or EventTaskDefinition.CollectDogtag
                when Definitions.GetHeroDefinition(task.TargetId) is { } hero:
                return HeroAsset.GetHeroProfileSprite(hero.Thumbnail, id, show);
            default:
                // An objective about the same lends it its picture.
                var kin = Definitions.Tables.Objectives.Values.FirstOrDefault(objective => objective.TrackingKey == task.TrackingKey);
                return ObjectiveAsset.GetObjectiveSprite(kin?.AssetName ?? "command_center_3", id, show);
        }
    }
}
