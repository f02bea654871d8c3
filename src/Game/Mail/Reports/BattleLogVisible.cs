namespace Kelvarn.BattleLog;

using Kelvarn.Engine;

/// <summary>A picture in a report that takes its own size when whoever shows the report asks for that.</summary>
public sealed class BattleLogVisible : Element
{
    public Image? Image { get; init; }

    /// <summary>Hands over what has to be called once the picture is there.</summary>
    public Event<Action> OnRegister { get; } = new();

    public void UpdateElement()
    {
        if (Image is { Sprite: { } picture } shown)
            shown.Size = picture.NaturalSize;
    }

    protected override void Started() => OnRegister.Raise(UpdateElement);
}
