namespace Kelvarn.Map;

using Kelvarn.Engine;
using Kelvarn.MapTypes;
using Kelvarn.Profile;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>A base that the player only looks at: whose it is, and who defends it.</summary>
public abstract class GuardedBasePopup : TileOptionPopup<TileOptionPayload>
{
    readonly CommanderRow commander;
    readonly DefenderCards defenders = new() { IsEnemy = false };
    readonly Cell power = new("power") { Note = Phrase.Key("BASE_DEFENCE_POWER") };

    protected GuardedBasePopup() => Panel.AddChildren(
        commander = new CommanderRow(OnAvatarClicked),
        defenders,
        new HorizontalLayout { Spacing = 6, Children = [power, Gate] });

    /// <summary>How high its gate is.</summary>
    protected Cell Gate { get; } = new("gate") { Active = false };

    protected PlayerMapMetadata? Home { get; private set; }

    protected abstract Side Side { get; }

    public override void StartPopup()
    {
        LoadCoordBox(Data.Coord);
        Home = MapSystem.Instance.GetPlayerInfo(new Coord((int)Data.Coord.X, (int)Data.Coord.Y));
        if (Home is null)
        {
            Complete();
            return;
        }
        Panel.Title = Phrase.Key("TARGET_BASE_TITLE", Home.Level);
        commander.Load(Home, Side);
        BaseDefence.Ask(this, Home.Id, ShowDefence);
    }

    public void OnAvatarClicked()
    {
        Complete();
        PlayerProfileFullscreenController.Open(Home?.Id);
    }

    void ShowDefence(BaseDefence? defence)
    {
        if (defence?.ToBattle(Home!, 0) is not { } battle)
            return;
        defenders.Load(battle);
        power.Amount = StringUtility.FancyFormat(battle.DefensePower);
        var gate = battle.DefenseBuildingSlots.Values.FirstOrDefault(building => building.TuningBuilding.IsGate);
        Gate.Active = gate is not null;
        if (gate is not null)
            Gate.Amount = Phrase.Key("TILE_OPTION_POPUP_BASE_DEFENSE_LEVEL", gate.TuningBuildingLevel.Level);
    }
}
