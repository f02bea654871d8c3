/*
 * Tells for a donation request what is wanted, how it is named and whether the player can give it,
 * and sends the gift. Each method chooses by the type of the request, so a new kind needs a branch
 * in all of them; until then it yields a default, an empty name, false or no call. Give doesn't
 * ask CanGive, so that is up to the caller.
 */
namespace Kelvarn.Alliance;

using Kelvarn.Definitions;
using Kelvarn.Player;
using Kelvarn.Systems;
using Lingrel;
using Quorvel.App;

/// <summary>What allies ask each other for, as the player sees it: dog tags of a hero, or troops.</summary>
static class Donations
{
    static PlayerSystem Player => PlayerSystem.Instance;

    /// <summary>What is wanted, as other rewards are named.</summary>
    public static (string Id, string Type) Thing(this IDonationRequest request) => request switch
    {
        BlueprintDonationRequest tags => (tags.BlueprintId, RecipeComponent.Key_type_item),
        TroopDonationRequest troops => (troops.UnitName, RecipeComponent.Key_type_troop),
        _ => default,
    };

    /// <summary>Its name; of troops also whom they are to fight.</summary>
    public static Phrase Name(this IDonationRequest request) => request switch
    {
        BlueprintDonationRequest tags when DefinitionSystem.Instance.Tables.Heroes.ByBlueprint.All.GetValueOrDefault(tags.BlueprintId) is { } hero =>
            Phrase.Key("GUILD_DONATION_DOG_TAGS", Phrase.Key(hero.LocalizationKey)),
        TroopDonationRequest troops when DefinitionSystem.Instance.GetTroopDefinition(TroopKey.Parse(troops.UnitName).Name) is { } troop =>
            Phrase.Key("GUILD_DONATION_TROOPS", Phrase.Key(troop.LocalizedName), People.TitleOf(troops.EnemyName, troops.EnemyClanTag)),
        _ => "",
    };

    /// <summary>Whether the player can still give what is wanted.</summary>
    public static bool CanGive(this IDonationRequest request)
    {
        var now = Manager.ServerNowUtc;
        // All three must hold: a local player, a request that still needs him, and a role with the
        // permission. Missing member data gives null, which is not true and so refuses.
        if (Manager.LocalPlayer is not { } player || !request.Needs(player.Key, now)
            || Player.PlayerAlliance.GetPlayerMemberData()?.May(TuningGuildPermission.DonatePermission) != true)
            return false;
        // A player who has no diary yet gets a new record, so the limits below need no case for
        // null.
        var diary = player.Read<DonationDiary>().Record ?? new();
        // Tags and troops are counted apart, each against DailyGifts. Troops are compared by the
        // name within their key alone, so the rest of the key may differ.
        return request switch
        {
            BlueprintDonationRequest tags =>
                diary.BlueprintsOn(now) < DonationRecord.DailyGifts && Player.PlayerInventory.GetItemCount(tags.BlueprintId) > 0,
            TroopDonationRequest troops => diary.TroopsOn(now) < DonationRecord.DailyGifts && player.Read<HiredTroops>().Troops
                .Any(own => own.Value > 0 && TroopKey.Parse(own.Key).Name == TroopKey.Parse(troops.UnitName).Name),
            _ => false,
        };
    }

    public static void Give(this IDonationRequest request, Action<string> succeeded, Action<string> refused)
    {
        // The reset time is derived from the request's own timestamp, not from the present.
        if (request is BlueprintDonationRequest tags)
            RequestSystem.Instance.DonateBlueprints(
                tags.RequesterId, tags.BlueprintId, DonationRecord.GetResetTime(tags.Timestamp), succeeded, refused);
        else if (request is TroopDonationRequest troops)
            RequestSystem.Instance.DonateTroops(
                troops.RequesterId, troops.UnitName, DonationRecord.GetResetTime(troops.Timestamp), succeeded, refused);
    }
}
