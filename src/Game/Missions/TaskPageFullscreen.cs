namespace Kelvarn.Missions;

using Kelvarn.UI;
using Lingrel;

/// <summary>One page of tasks as a screen of its own.</summary>
public sealed class TaskPageFullscreen : Fullscreen
{
    readonly Content<Action> page;

    public TaskPageFullscreen(string title, Content<Action> page)
    {
        (Name, this.page) = (title, page);
        Children = [new ScreenFrame { Title = Phrase.Key(title), Icon = "missions", Close = Close, Children = [page] }];
    }

    public override void StartFullScreen()
    {
        page.Load(Close);
        page.StartPreload();
    }
}
