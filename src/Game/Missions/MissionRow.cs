/*
 * Shows one campaign mission and turns its state into what the player can press. Load reads the
 * definition and the player's state for a key, then shows the attack button, the claim button or a
 * sign. Attack is handed on to the screen given to Load, while Claim sends the request itself and
 * opens a popup with the reward. The row does not listen for changes of the player, so it shows a
 * new state only when Load is called again.
 */
namespace Kelvarn.Missions;

using System.Globalization;
using Kelvarn.Crates.Serialization;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Heroes;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Place = Kelvarn.Engine.Place;

/// <summary>One mission of a campaign, and what can be done about it now.</summary>
public sealed class MissionRow : Element
{
    readonly Label number;
    readonly Label title;
    readonly Paragraph story;
    readonly Sign state;
    readonly ActionButton attack;
    readonly ActionButton claim;
    readonly SingleRequest taking = new("pve_campaign_mission_complete", () => { });
    CampaignsMissionDefinition? mission;
    CampaignFullscreenController? screen;

    public MissionRow()
    {
        Height = 132;
        Object.Add(new Image(Plates.Card));
        AddChildren(
            number = new Label("", TextKind.Title) { Place = Place.FillLeft, Size = new(72, 0), Align = Anchor.Center, Colour = Palette.Amber },
            title = new Label("", TextKind.Row) { Place = Place.FillTop, Position = new(-54, -10), Size = new(-250, 32) },
            story = new Paragraph { Inset = new(82, 50, 180, 8), Colour = Palette.Quiet },
            state = new Sign("lock", 40) { Place = Place.Right, Position = new(-62, 0), Colour = Palette.Quiet },
            attack = new ActionButton
            {
                Name = "Attack", Place = Place.Right, Position = new(-12, 0), Size = new(158, 64),
                Label = Phrase.Key("MISSION_ATTACK").InCapitals, Clicked = () => screen!.Attack(mission!),
            },
            claim = new ActionButton(Tone.Green)
            {
                Name = "Take", Place = Place.Right, Position = new(-12, 0), Size = new(158, 64),
                Label = Phrase.Key("MISSION_TAKE").InCapitals, Clicked = Claim,
            });
    }

    /// <summary>
    /// Has to run before a button is tapped, since both handlers use the mission and the attack
    /// also uses the screen, without a check for null.
    /// </summary>
    public void Load(string key, CampaignFullscreenController shownOn)
    {
        screen = shownOn;
        mission = DefinitionSystem.Instance.GetCampaignMissionDefinition(key)!;
        var campaigns = PlayerSystem.Instance.PlayerCampaigns;
        var status = campaigns.GetMissionState(key);
        // The number is what follows the last underscore, so a key ending in "_12" shows 12.
        // Without an underscore LastIndexOf gives -1, the range starts at 0 and the whole key is
        // shown.
        number.Value = key[(key.LastIndexOf('_') + 1)..];
        title.Phrase = Phrase.Key(mission.LocalizationKey);
        story.Phrase = Phrase.Key(mission.DescriptionLocalizationKey);
        (attack.Active, claim.Active) = (status == "unlocked", status == "completed");
        // Together with the line above, this shows at most one of the three, which share the right
        // side of the row. A status other than these four strings shows none of them.
        state.Active = status is "locked" or "claimed";
        state.Icon = status == "claimed" ? "check" : "lock";
        state.Colour = status == "claimed" ? Palette.Green : Palette.Quiet;
    }

    /// <summary>Shows at once what it is; the service gives it.</summary>
    void Claim()
    {
        // Load can give the row another mission before the functions below run, so both hold on to
        // the one that was tapped.
        var taken = mission!;
        taking.Send(
            (done, refused) => RequestSystem.Instance.SendRequest(new CompleteMission(taken.CampaignMissionId), done, refused),
            () =>
            {
                // The reward is the output of a recipe, read from the local tables and not from an
                // answer. A recipe that is not found gives an empty crate, and the popup is still
                // opened.
                var parts = DefinitionSystem.Instance.Tables.Recipes.Find(taken.MissionReward)?.Output ?? [];
                var crate = new Crate("", [.. parts.Select(part => new Reward(part.Id, part.Count, part.Type))]);
                new RewardsPopupPayload(CrateRewards.Decode(crate), RewardsPopupPayload.Source.Missions).Open();
            });
    }
}
