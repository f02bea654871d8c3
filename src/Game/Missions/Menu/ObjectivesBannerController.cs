namespace Kelvarn.Missions;

using Kelvarn.Systems;
using Lingrel;

/// <summary>Leads to the objectives, and names the one that is advised.</summary>
public sealed class ObjectivesBannerController : MainMenuBannerController
{
    const string OBJECTIVE_BANNER_TEMPLATE = "objectives_main_menu_banner";

    public ObjectivesBannerController()
    {
        Name = "Objectives";
        Title = Phrase.Key("MISSIONS_OBJECTIVES_LABEL");
    }

    public new void Load(bool isComplete, Action? click)
    {
        base.Load(isComplete, click);
        var objectives = PlayerSystem.Instance.PlayerObjectives;
        BadgeController.SetCount(objectives.UncollectedNonZoneMasteryObjectiveCount);
        ShowTemplate(OBJECTIVE_BANNER_TEMPLATE);
        if (DefinitionSystem.Instance.Tables.Objectives.Find(objectives.RecommenderObjective) is not { } advised)
            return;
        Note = advised.GetTitle();
        ShowProgress(advised.GetProgress(), advised.RequiredQuantity);
    }
}
