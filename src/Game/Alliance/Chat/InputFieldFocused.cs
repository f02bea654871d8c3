namespace Kelvarn.Alliance;

using Kelvarn.Engine;

/// <summary>Marks a line to write in that waits until its window has slid up.</summary>
public sealed class InputFieldFocused : Component
{
    public InputField? InputField { get; private set; }

    public bool WindowSlideComplete { get; private set; }

    protected override void Started() => (InputField, WindowSlideComplete) = (Object.Find<InputField>(), false);
}
