namespace Kelvarn.Engine;

/// <summary>A switch. In a <see cref="ToggleGroup"/> switching one on switches the others off.</summary>
public class Toggle : Button
{
    bool isOn;

    public bool IsOn
    {
        get => isOn;
        set => Set(value, tell: true);
    }

    /// <summary>Called with the new value, whether the player or the game has changed it.</summary>
    public Action<bool>? Switched { get; set; }

    public ToggleGroup? Group { get; init; }

    /// <summary>A part that is there only while it is on: a tick, a lit tab.</summary>
    public Component? Mark
    {
        get;
        set
        {
            field = value;
            value?.Active = isOn;
        }
    }

    /// <summary>Brings it in step with the game's own state without telling anyone.</summary>
    public void Show(bool on) => Set(on, tell: false);

    protected override void OnClick()
    {
        if (!isOn || Group is null or { AllowsNone: true })
            IsOn = !isOn;
    }

    /// <summary>For its look, however it was switched.</summary>
    protected virtual void OnSwitched() { }

    protected internal override void Activated()
    {
        base.Activated();
        Group?.Add(this);
    }

    protected internal override void Destroyed() => Group?.Remove(this);

    void Set(bool on, bool tell)
    {
        if (isOn == on)
            return;
        isOn = on;
        Mark?.Active = on;
        OnSwitched();
        if (on)
            Group?.SwitchOthersOff(this);
        if (tell)
            Switched?.Invoke(on);
    }
}

/// <summary>Switches of which at most one is on.</summary>
public sealed class ToggleGroup
{
    readonly List<Toggle> toggles = [];

    /// <summary>The one that is on can be switched off by the player.</summary>
    public bool AllowsNone { get; init; }

    public Toggle? On => toggles.Find(toggle => toggle.IsOn);

    internal void Add(Toggle toggle)
    {
        if (!toggles.Contains(toggle))
            toggles.Add(toggle);
    }

    internal void Remove(Toggle toggle) => toggles.Remove(toggle);

    internal void SwitchOthersOff(Toggle on)
    {
        foreach (var toggle in toggles.ToArray())
        {
            if (toggle != on)
                toggle.IsOn = false;
        }
    }
}
