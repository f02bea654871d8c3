namespace Kelvarn.Tutorial;

using Kelvarn.Engine;

/// <summary>Parts of the interface that a lesson lifts over everything, so that the player can work with them alone.</summary>
public sealed class RaisedParts
{
    /// <summary>Above the arrow.</summary>
    const int SortOrder = 21_500;

    readonly List<Raised> parts = [];

    /// <summary>The parts of the running scene that carry a tag. Most are found by the names that they have anyway.</summary>
    public static List<SceneObject> FindTagged(string tag)
    {
        List<SceneObject> found = [];
        if (tag.Length > 0)
        {
            foreach (var root in Stage.Current.Roots)
                Collect(root);
        }
        return found;

        void Collect(SceneObject each)
        {
            if (!each.Active)
                return;
            if (each.Tag == tag || each.Name == tag)
                found.Add(each);
            foreach (var child in each.Children)
                Collect(child);
        }
    }

    public void Raise(SceneObject part)
    {
        if (parts.Exists(each => each.Part == part))
            return;
        var own = part.Find<Canvas>();
        parts.Add(new Raised(part, own is null ? part.Add(new Canvas { SortOrder = SortOrder }) : null, own?.SortOrder));
        own?.SortOrder = SortOrder;
    }

    /// <summary>Only one button of a raised part still answers.</summary>
    public void Filter(SceneObject part, string allowed)
    {
        if (parts.Find(each => each.Part == part) is not { } raised)
            return;
        foreach (var button in part.FindAll<Button>().Where(button =>
            button.IsInteractable && button.Object.Tag != allowed && button.Object.Name != allowed))
        {
            button.IsInteractable = false;
            raised.SwitchedOff.Add(button);
        }
    }

    /// <summary>Puts a part back into its place, with all that answered before.</summary>
    public void Lower(SceneObject part)
    {
        if (parts.Find(each => each.Part == part) is not { } raised)
            return;
        parts.Remove(raised);
        if (!part.IsAlive)
            return;
        foreach (var button in raised.SwitchedOff.Where(button => button.IsAlive))
            button.IsInteractable = true;
        if (raised.Added is { } added)
            added.Remove();
        else
            part.Find<Canvas>()?.SortOrder = raised.OldOrder;
    }

    public void LowerAll()
    {
        foreach (var raised in parts.ToList())
            Lower(raised.Part);
    }

    /// <param name="Added">The canvas that lifts it, unless it had one already.</param>
    sealed record Raised(SceneObject Part, Canvas? Added, int? OldOrder)
    {
        public List<Button> SwitchedOff { get; } = [];
    }
}
