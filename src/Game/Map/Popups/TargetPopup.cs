namespace Kelvarn.Map;

using Kelv.Systems;
using Kelvarn.Battle;
using Kelvarn.Crates.Serialization;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.MapTypes;
using Kelvarn.Systems;
using Kelvarn.Troops;
using Kelvarn.UI;
using Lingrel;

/// <summary>
/// Something that the player can attack: who defends it, how strong they are beside his own, and what he can win. From here he goes
/// to choose his squad.
/// </summary>
public abstract class TargetPopup : TileOptionPopup<TileOptionPayload>
{
    readonly SquadPopupContent squad;
    readonly ResourcesPopupContent resources;

    protected TargetPopup() => Panel.AddChildren(
        Target = new VerticalLayout
        {
            Name = "Target",
            Spacing = 10,
            Children =
            [
                squad = new SquadPopupContent(),
                new Paragraph(Phrase.Key("TARGET_RISK"), TextKind.Caption) { IsQuiet = true },
                resources = new ResourcesPopupContent(Phrase.Key("TARGET_GAINS")),
            ],
        },
        Prompt = new AttackPromp { Height = 68, Active = false });

    /// <summary>All about the battle.</summary>
    protected VerticalLayout Target { get; }

    /// <summary>The button that leads on; not there while there is no battle to go to.</summary>
    protected AttackPromp Prompt { get; }

    protected Coord GameCoord => new((int)Data.Coord.X, (int)Data.Coord.Y);

    protected BattleData? Battle { get; private set; }

    public override void StartPopup() => LoadCoordBox(Data.Coord);

    public abstract void OnAttackClicked();

    protected override void Destroyed() => Data?.DeslectAction?.Invoke();

    protected void Show(BattleData battle, IEnumerable<RecipeComponent> loot, CrateRewards? crate = null)
    {
        Battle = battle;
        squad.Load(battle);
        resources.Load(loot, crate);
        ShowAttackButton();
    }

    protected void ShowAttackButton()
    {
        // What they would carry home doesn't slow them down on the way there.
        Prompt.Load(
            Battle is null ? 0 : BattleSystem.CalculateBattleTravelTime(Battle.BattleLocation, new Dictionary<string, long>()), OnAttackClicked);
        Prompt.Active = Battle is not null;
    }

    /// <summary>Whoever has left a battle has to decide it before the next.</summary>
    /// <returns>Whether he was asked to.</returns>
    protected static bool HasUnresolvedBattle()
    {
        if (!PlayerSystem.Instance.PlayerBattles.HasActiveBattle)
            return false;
        PopupSystem.Instance.ShowCustomPopup(new UnresolvedBattlePopup());
        return true;
    }

    protected void ChooseSquad()
    {
        Complete();
        if (Battle is { } battle)
            FullscreenSystem.Instance?.ShowFullscreen(new AttackSquadManagementFullscreenController(), battle);
    }
}
