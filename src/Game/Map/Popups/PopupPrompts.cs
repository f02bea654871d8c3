namespace Kelvarn.Map;

using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;

/// <summary>The one thing to do next in a popup of the map. What that is may change while the popup is open.</summary>
public sealed class DefaultPopupPromp : ActionButton
{
    public DefaultPopupPromp() => Name = "Prompt";

    /// <param name="action">Replaces the former one; without one a tap does nothing.</param>
    public void Load(Phrase text, Action? action, string icon = "") => (Label, Clicked, Icon) = (text, action, icon);

    /// <summary>The second tap of a quick pair was meant for what stood here before.</summary>
    public override void PointerClicked(PointerEvent pointer)
    {
        if (pointer.ClickCount == 1)
            base.PointerClicked(pointer);
    }
}

/// <summary>The way into a battle, with how far that is.</summary>
public sealed class AttackPromp : ActionButton
{
    Action? attackClicked;

    public AttackPromp() => (Name, Icon, Clicked) = ("Attack", "missions", OnAttackClicked);

    /// <param name="seconds">Until the squad is there.</param>
    public void Load(long seconds, Action? attackClickedAction)
    {
        Label = Phrase.Key("TARGET_ATTACK", TimeUtility.TimeToDisplayStringConverter(seconds * 1000, false));
        attackClicked = attackClickedAction;
    }

    public void OnAttackClicked() => attackClicked?.Invoke();
}

/// <summary>Leads away from something about which nothing can be done.</summary>
public sealed class ReturnToMapPromp : ActionButton
{
    Action? returnToMapAction;

    public ReturnToMapPromp() : base(Tone.Grey) =>
        (Name, Icon, Label, Clicked) = ("ReturnToMap", "map", Phrase.Key("RETURN_TO_MAP"), OnReturnToMapClicked);

    public void Load(Action? returnToMap) => returnToMapAction = returnToMap;

    public void OnReturnToMapClicked() => returnToMapAction?.Invoke();
}

/// <summary>A question with two answers, in the place of the button that led to it.</summary>
public sealed class ConfirmationPromp : HorizontalLayout
{
    readonly ActionButton no;
    readonly ActionButton yes;

    public ConfirmationPromp()
    {
        Spacing = 12;
        AddChildren(
            no = new ActionButton(Tone.Grey) { Name = "No", Label = Phrase.Key("GENERIC_CANCEL_CAPS"), Grow = new(1, 0), Height = 68 },
            yes = new ActionButton { Name = "Yes", Label = Phrase.Key("GENERIC_OK_CAPS"), Grow = new(1, 0), Height = 68 });
    }

    public void Load(Action? yesClicked, Action? noClicked) => (yes.Clicked, no.Clicked) = (yesClicked, noClicked);
}
