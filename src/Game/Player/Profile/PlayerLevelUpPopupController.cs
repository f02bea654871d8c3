namespace Kelvarn.Profile;

using Kelv.Systems;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.Tutorial;
using Kelvarn.UI;
using Lingrel;

/// <summary>The player has reached a higher level, and his heroes can follow him there. It is opened with how many levels.</summary>
public sealed class PlayerLevelUpPopupController : Popup<int>
{
    readonly Holder holderUIFXPlayerLevelUpPopup = new() { Name = "Light", Inset = 0 };
    readonly Label level;
    readonly NumberRow player = new(), heroes = new();
    readonly Paragraph adviser = new(Phrase.Key(
        "PLAYER_LEVEL_UP_ADVISER", Phrase.Key("ZONE_MASTERY_BANNER_TITLE"), Phrase.Key("SETTINGS_ADVISER")));

    public PlayerLevelUpPopupController() => Children =
    [
        new Panel
        {
            Title = Phrase.Key("PLAYER_LEVEL_UP_TITLE"),
            Children =
            [
                new Holder
                {
                    Height = 280,
                    Children =
                    [
                        new Image(Rays.Blue) { Inset = 0, Cut = new(11), TakesPointer = false },
                        holderUIFXPlayerLevelUpPopup,
                        new Sign("level", 210) { Colour = Palette.Amber },
                        level = new Label("", TextKind.Title) { Inset = 0, Align = Anchor.Center, FontSize = 96, HasEdge = true, Colour = Colour.White },
                    ],
                },
                player,
                heroes,
                adviser,
                new ActionButton
                {
                    Name = "Continue", Height = 68, Label = Phrase.Key("GENERIC_PROCEED_CAPS"), Clicked = OnButtonClicked,
                },
            ],
        },
    ];

    public override void StartPopup()
    {
        var now = PlayerSystem.Instance.PlayerPower.PlayerLevel;
        level.Value = $"{now}";
        player.Load(Phrase.Key("PLAYER_LEVEL_UP_PLAYER"), $"{now - Data}", $"{now}");
        var tables = DefinitionSystem.Instance.Tables;
        var (before, highest) = (HeroTraining.GetMaxLevel(tables, now - Data), HeroTraining.GetMaxLevel(tables, now));
        heroes.Load(Phrase.Key("PLAYER_LEVEL_UP_HEROES"), $"{before}", $"{highest}");
        heroes.Active = highest > before;
        adviser.Active = AutomaticPopups.HasGrownUp(now, Data);
        AudioSystem.Existing?.PlaySFX("UI_Player_LevelUp");
        AudioSystem.Existing?.PlaySFX("UI_Player_LevelUp_Fireworks");
        InterfaceEffect.Play(holderUIFXPlayerLevelUpPopup, "PlayerLevelUpPopup");
    }

    public void OnButtonClicked()
    {
        GameContextSystem.Existing?.ShowAppRating();
        Complete();
    }
}
