namespace Kelvarn.Map;

using Kelv.Systems;
using Kelvarn.Engine;
using Kelvarn.MapTypes;
using Kelvarn.Systems;
using Kelvarn.UI;
using Kelvarn.WarFactory;
using Lingrel;
using Quorvel;
using Quorvel.App;

/// <summary>A war factory of the player's own alliance: his squad there, which he can call home, or room for one.</summary>
public sealed class WarFactorySquadPopup : TileOptionPopup<TileOptionPayload>, IUpdated
{
    readonly Paragraph allianceText;
    readonly DefenderCards squad = new() { IsEnemy = false, Active = false };
    readonly Cell squads = new("people") { Note = Phrase.Key("WAR_FACTORY_SQUADS") };
    readonly Cell reward = new("gift") { Note = Phrase.Key("WAR_FACTORY_NEXT_REWARD") };
    readonly ActionButton action;
    WarFactory? warFactoryData;
    bool hasSquad;

    public WarFactorySquadPopup() => Panel.AddChildren(
        allianceText = new Paragraph(),
        squad,
        new HorizontalLayout { Spacing = 6, Children = [squads, reward] },
        new Paragraph(WarFactoryPopup.Reward, TextKind.Caption) { IsQuiet = true },
        action = new ActionButton { Name = "Squad", Height = 68, Clicked = OnActionClicked });

    public override void StartPopup()
    {
        LoadCoordBox(Data.Coord);
        warFactoryData = MapSystem.Instance.GetWarFactoryData(new Coord((int)Data.Coord.X, (int)Data.Coord.Y));
        if (warFactoryData is not { } factory)
        {
            Complete();
            return;
        }
        Panel.Title = WarFactoryPopup.NameOf(factory);
        allianceText.Phrase = Phrase.Key("TILE_OPTION_POPUP_CONTROLLED_WARFACTORY", Markup.Plain(factory.ControllingGuild.ToUpperInvariant()));
        squads.Amount = $"{factory.Squads.Count}";
        ShowAction("TILE_OPTION_POPUP_REINFORCE", "reinforce");
        LoadSquad();
    }

    public void Update() => reward.Amount =
        TimeUtility.TimeToDisplayStringConverter(Math.Max(0, (warFactoryData?.NextRewardTime ?? 0) - Manager.ServerNowUtc), false);

    public void LoadSquad()
    {
        if (Manager.LocalPlayer is { } player && warFactoryData!.Squads.ContainsKey(player.Key))
            RequestSystem.LoadWarfactoryProfile(player.Key, warFactoryData.Id, LoadMySquad);
    }

    public void LoadMySquad(MsgPackMap? result, Error error)
    {
        if (error != Error.NONE || result is null)
        {
            Log.Error($"[WarFactorySquadPopup] {error.Name()}");
            return;
        }
        if (!IsAlive)
            return;
        squad.Load(WarfactoryDefendersPopupContent.ToBattle(WarFactorySquad.PaseWarFactorySquad(result)));
        (squad.Active, hasSquad) = (true, true);
        ShowAction("TILE_OPTION_POPUP_RETREAT", "retreat");
    }

    public void OnActionClicked()
    {
        if (hasSquad)
            Retreat();
        else
            Reinforce();
    }

    public void Retreat()
    {
        RequestSystem.Instance.SendWarfactoryRetreat(warFactoryData!.Id);
        Complete();
    }

    public void Reinforce()
    {
        Complete();
        FullscreenSystem.Instance?.ShowFullscreen(
            new WarFactorySquadFullscreenController(), new WarFactorySquadFullscreenInfo(warFactoryData!, IsConquest: false));
    }

    protected override void Destroyed() => Data?.DeslectAction?.Invoke();

    void ShowAction(string text, string icon) => (action.Label, action.Icon) = (Phrase.Key(text), icon);
}
