/*
 * Turns the cargo of a returning convoy into a row with the player on one side and the opponent on
 * the other. Load picks one of the Of overloads by the cargo's type, and each makes a Combatant or
 * gives null. Null hides the whole row and yields no title; otherwise both Party columns are
 * filled and the key of a fitting title goes back to the caller.
 */
namespace Kelvarn.UI;

using Kelvarn.Battle;
using Kelvarn.Convoys;
using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Systems;
using Lingrel;
using Miravoll.Utility;

/// <summary>What a squad comes home from: the player's face, and that of whom it fought or of who dug in a depot.</summary>
sealed class Encounter : Element
{
    readonly Party player = new();
    readonly Party opponent = new();

    public Encounter()
    {
        (Name, Height) = ("Encounter", 140);
        Object.Add(new Image(Plates.Row) { TakesPointer = false });
        Object.Add(new ReadingLine { Padding = new Edges(10, 10), Align = Anchor.Center });
        AddChildren(player, new Sign("attack", 34) { Colour = Palette.Amber }, opponent);
    }

    /// <summary>What the title says of it; nothing where nobody is known to have been met.</summary>
    public string? Load(IConvoyPayload? cargo)
    {
        // Cargo of any other type, and null, ends up as nobody met.
        var met = cargo switch
        {
            BattleConvoyPayload battle => Of(battle),
            WarDepotConvoyPayload depot => Of(depot),
            _ => null,
        };
        // Set on every call, so a row hidden by one cargo comes back with the next that has an
        // opponent.
        Active = met is not null;
        if (met is null)
            return null;
        player.Show(Combatant.Player);
        opponent.Show(met);
        // The campaign arm is narrower than the last one. A depot or a battle is certain here, so
        // the last arm stands for battles outside the campaign.
        return cargo switch
        {
            WarDepotConvoyPayload => "REWARD_SUMMARY_WAR_DEPOT_REWARD_TEXT",
            BattleConvoyPayload { BattleType: OpenBattle.Campaign } => "REWARD_SUMMARY_CAMPAIGN_REWARD_TEXT",
            _ => "REWARD_SUMMARY_BATTLE_REWARD_TEXT",
        };
    }

    static Combatant? Of(BattleConvoyPayload battle)
    {
        // A battle type without a known kind has no opponent to show.
        if (BattleKind.Find(battle.BattleType) is not { } kind)
            return null;
        var data = BattleData.Create(0, battle.EnemyLevel, "", default, kind.Type, 0, BattleData.MapScene, battle.EnemyName);
        data.SetEnemyPVPData(battle.EnemyName, battle.EnemyCommanderKey, battle.EnemyGuild, battle.EnemyLevel);
        // A fight against players is shown in any case, other kinds only if the battle data found
        // a target.
        return kind.IsAgainstPlayers || data.Target is not null ? Combatant.Enemy(data, battle.EnemyLevel) : null;
    }

    /// <summary>A depot has the face of who led the squad there.</summary>
    static Combatant? Of(WarDepotConvoyPayload cargo) =>
        DefinitionSystem.Instance.Tables.WarDepots.WarDepots.Find(cargo.WarDepotTuningKey) is not { } depot ? null : new(
            Phrase.Key(depot.LocalizationKey),
            depot.WarDepotLevel,
            "",
            Side.Neutral,
            new Portrait(depot.WarDepotKey, Side.Neutral),
            DefinitionSystem.Instance.GetHeroDefinition(cargo.CommanderHero) is { } leader
                ? (id, show) => HeroAsset.GetCommanderHeroAvatarSprite(leader.Thumbnail, id, show)
                : null);

    /// <summary>One of the two.</summary>
    sealed class Party : VerticalLayout
    {
        /// <summary>
        /// With the spacing of 6 and the name's 26 this makes 116, which fits into the row's 140
        /// less 10 of padding above and below.
        /// </summary>
        const float FaceSize = 84;

        readonly CombatantFace face = new(isRight: false) { Place = Place.Center, Size = new(FaceSize) };
        readonly Label name = new() { Name = "Name", Height = 26, Align = Anchor.Center };

        public Party()
        {
            (Grow, Spacing) = (new(1, 0), 6);
            AddChildren(new Holder { Height = FaceSize, Children = [face] }, name);
        }

        public void Show(Combatant who)
        {
            face.Show(who);
            name.Phrase = who.FullName;
        }
    }
}
