namespace Kelvarn.Battle;

using Kelvarn.Alliance;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Assets;
using Miravoll.Utility;
using Quorvel.App;
using Quorvel.Extension;

/// <summary>One side of a battle as the player knows it.</summary>
/// <param name="Alliance">In capitals; empty for those without.</param>
/// <param name="Face">For those of whom there is no picture, and until it has come.</param>
/// <param name="Picture">Asks for the picture, if there is one.</param>
public sealed record Combatant(
    Phrase Name, int Level, string Alliance, Side Side, Sprite Face, Func<int, Action<Sprite?>, AssetId>? Picture = null)
{
    static readonly string quiet = UserInterfaceUtility.Color32ToHex(Palette.Quiet);

    /// <summary>His name, and his alliance small behind it.</summary>
    public Phrase FullName => Alliance.Length == 0 ? Name : $"{Name} <size=17><color=#{quiet}>{Alliance}</color></size>";

    public static Combatant Player
    {
        get
        {
            var (player, own) = (PlayerSystem.Instance, Manager.LocalPlayer);
            var alliance = player.PlayerAlliance.IsPlayerMemberGuild() ? GuildManager.Instance?.guild?.displayName ?? "" : "";
            return new(
                player.PlayerTutorial.IsMainTutorialCompleted && own is { IsNameSet: true }
                    ? Markup.Plain(own.Name)
                    : Phrase.Key("TUTORIAL_BATTLE_PLAYER_NAME"),
                player.PlayerPower.PlayerLevel,
                Shout(alliance),
                Side.Own,
                new Portrait(own?.Name ?? ""),
                player.PlayerHeroes.CommanderHero is { } commander
                    ? (id, show) => HeroAsset.GetCommanderHeroAvatarSprite(commander.Thumbnail, id, show)
                    : null);
        }
    }

    /// <param name="playerLevel">What stands beside another player; camps and missions have a level of their own.</param>
    public static Combatant Enemy(BattleData battle, int playerLevel)
    {
        if (battle.Kind is { IsAgainstPlayers: true })
        {
            return new(
                People.TitleOfSquad(battle.EnemyName, battle.EnemyCommander),
                playerLevel,
                Shout(battle.EnemyGuild),
                Side.Enemy,
                new Portrait(battle.EnemyName, Side.Enemy),
                DefinitionSystem.Instance.Tables.Heroes.Find(battle.EnemyCommander) is { } commander
                    ? (id, show) => HeroAsset.GetCommanderHeroAvatarSprite(commander.Thumbnail, id, show)
                    : null);
        }
        // Nobody in particular holds a camp: it is its own face.
        var face = new Portrait(battle.BattleTuningName, Side.Enemy);
        return battle.Target is { } target
            ? new(Phrase.Key(target.Name), target.Level, "", Side.Enemy, face, (id, show) => PveRedOutlineAsset.GetSprite(target.Picture, id, show))
            : new("Practice", -1, "TARGETS", Side.Enemy, face);
    }

    static string Shout(string alliance) => Markup.Plain(alliance.ToUpperInvariant());
}
