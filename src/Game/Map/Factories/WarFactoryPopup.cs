namespace Kelvarn.Map;

using Kelv.Systems;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.MapTypes;
using Kelvarn.Systems;
using Kelvarn.UI;
using Kelvarn.WarFactory;
using Lingrel;
using Quorvel;

/// <summary>A war factory that others hold, or the computer: who defends it, and the way to take it.</summary>
public sealed class WarFactoryPopup : TileOptionPopup<TileOptionPayload>
{
    readonly Paragraph controlledText;
    readonly Holder holder;
    readonly ContentDirector contentController;
    readonly List<WarFactorySquad> squadData = [];
    WarFactory? warFactoryData;

    public WarFactoryPopup() => Panel.AddChildren(
        controlledText = new Paragraph(),
        holder = new Holder
        {
            Children = [contentController = new ContentDirector { Definitions = [new("defenders", () => new WarfactoryDefendersPopupContent())] }],
        },
        new Paragraph(Reward),
        new Paragraph(Phrase.Key("WAR_FACTORY_HINT"), TextKind.Caption) { IsQuiet = true },
        new ActionButton
        {
            Name = "Attack", Height = 68, Icon = "attack", Label = Phrase.Key("SQUAD_MANAGEMENT_ATTACK_TEXT").InCapitals,
            Clicked = OnActionClicked,
        });

    /// <summary>How often a squad there is worth a crate, and how many of them wait.</summary>
    public static Phrase Reward => Phrase.Key(
        "WAR_FACTORY_REWARD", WarFactoryRules.GetPeriod(DefinitionSystem.Instance.Tables) / 60, WarFactoryRules.MostCrates);

    /// <summary>The player's alliance holds it.</summary>
    public static bool IsOwn(WarFactory factory) =>
        factory.ControllingGuild.Length > 0 && PlayerSystem.Instance.PlayerAlliance.GetPlayerGuildData()?.Name == factory.ControllingGuild;

    /// <summary>What it is, and how strong.</summary>
    public static Phrase NameOf(WarFactory factory) =>
        Phrase.Key("TARGET_TITLE", Phrase.Key("WAR_FACTORY").InCapitals, LevelKey.Number(factory.TuningId.Split('_')[^1]));

    public override void StartPopup()
    {
        LoadCoordBox(Data.Coord);
        warFactoryData = MapSystem.Instance.GetWarFactoryData(new Coord((int)Data.Coord.X, (int)Data.Coord.Y));
        if (warFactoryData is not { } factory)
        {
            Complete();
            return;
        }
        Panel.Title = NameOf(factory);
        controlledText.Phrase = factory.ControllingGuild.Length == 0
            ? Phrase.Key("TILE_OPTION_POPUP_NOT_CONTROLLED_WARFACTORY")
            : Phrase.Key("TILE_OPTION_POPUP_CONTROLLED_WARFACTORY", Markup.Plain(factory.ControllingGuild.ToUpperInvariant()));
        holder.Height = WarfactoryDefendersPopupContent.TallWith(factory.Squads.Count);
        var content = contentController.LoadContentLegacy<WarfactoryDefendersPopupContent>("defenders")!;
        content.SetDefendersCount(factory.Squads.Count, SelectDefender);
        // Without any the computer's guards answer.
        foreach (var player in factory.Squads.Count > 0 ? factory.Squads.Keys : [0])
            RequestSystem.LoadWarfactoryProfile(player, factory.Id, (result, error) => LoadSquad(content, result, error));
    }

    public void LoadSquad(WarfactoryDefendersPopupContent content, MsgPackMap? result, Error error)
    {
        if (error != Error.NONE || result is null)
        {
            Log.Error($"[WarFactoryPopup] {error.Name()}");
            return;
        }
        // The popup may have closed meanwhile, or the squad gone.
        if (!IsAlive || WarFactorySquad.PaseWarFactorySquad(result) is not { DefensesSlots.Count: > 0 } squad)
            return;
        squadData.Add(squad);
        content.AddDefender(squad);
    }

    /// <summary>Whoever came last is met first, whichever squad the player looks at.</summary>
    public void SelectDefender(int index) { }

    public void OnActionClicked() => Attack();

    public void Attack()
    {
        if (TileOptionsController.NeedsAlliance("WAR_FACTORY_NOT_IN_GUILD_WARNING", () => { }))
        {
            Complete();
            return;
        }
        if (PlayerSystem.Instance.PlayerAlliance.GetPlayerMemberData()?.May(TuningGuildPermission.WarFactoryPermission) != true)
        {
            Refusal.Show("not_allowed");
            return;
        }
        Complete();
        FullscreenSystem.Instance?.ShowFullscreen(
            new WarFactorySquadFullscreenController(), new WarFactorySquadFullscreenInfo(warFactoryData!, IsConquest: true));
    }

    protected override void Destroyed() => Data?.DeslectAction?.Invoke();
}
