namespace Kelvarn.Heroes;

using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>A hero in numbers, and what he can do in words.</summary>
public sealed class HeroStatsController : Content<string>
{
    const string Stats = "stats", Skills = "skills";

    readonly HeroDetailsHelperController header;
    readonly Tabs tabs;
    readonly ContentDirector lists;

    public HeroStatsController()
    {
        header = new HeroDetailsHelperController(isSmall: true);
        header.Level.Action = "";
        AddChildren(new VerticalLayout
        {
            Place = Place.Fill,
            Children =
            [
                header,
                new Holder { Layout = new VerticalLayout { Padding = new Edges(16, 8, 16, 12) }, Children = [header.Level] },
                tabs = new Tabs { Names = [Phrase.Key("HEROES_TAB_STATS"), Phrase.Key("HEROES_TAB_SKILLS")], Chosen = Select },
                new Holder
                {
                    Grow = new(0, 1),
                    Children =
                    [
                        lists = new ContentDirector
                        {
                            Definitions =
                            [
                                new(Stats, () => new HeroStatListController()), new(Skills, () => new HeroSkillsListController()),
                            ],
                        },
                    ],
                },
            ],
        });
    }

    public override void Load(string payload)
    {
        header.HeroKey = payload;
        SelectSkillsTab();
        header.UpdateHeroData();
    }

    public void SelectStatsTab() => tabs.Value = 0;

    public void SelectSkillsTab() => tabs.Value = 1;

    protected override void Created() => PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => header.UpdateHeroData());

    protected override void Destroyed() => PlayerSystem.Existing?.PlayerChangedEvent.Unsubscribe(this);

    void Select(int tab) => lists.LoadContent(tab == 0 ? Stats : Skills, header.HeroKey);
}
