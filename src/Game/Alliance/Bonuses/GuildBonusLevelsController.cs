/*
 * Shows the levels of a single bonus in a framed page: the constructor builds the frame around the
 * level view, and Load then points the frame's back and close actions at the fullscreen from the
 * payload and hands the research on to the view.
 */
namespace Kelvarn.Alliance;

using Kelvarn.Definitions;
using Kelvarn.Troops;
using Kelvarn.UI;
using Lingrel;

/// <param name="Research">A level of the bonus.</param>
public sealed record GuildBonusLevelsPayload(GuildsFullscreenController GuildsFullscreen, ResearchDefinition Research);

/// <summary>What each level of a bonus brings.</summary>
public sealed class GuildBonusLevelsController : Content<GuildBonusLevelsPayload>
{
    readonly ScreenFrame frame;
    readonly ResearchInfoController levels;

    public GuildBonusLevelsController() => AddChildren(frame = new ScreenFrame
    {
        Icon = "shield", Title = Phrase.Key("GUILD_MENU_OPTION_GUILD_BONUSES"), Children = [levels = new ResearchInfoController()],
    });

    public override void Load(GuildBonusLevelsPayload payload)
    {
        (frame.Back, frame.Close) = (payload.GuildsFullscreen.LoadBonuses, payload.GuildsFullscreen.Close);
        levels.Load(payload.Research);
    }
}
