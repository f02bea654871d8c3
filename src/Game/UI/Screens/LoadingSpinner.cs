namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>Three rings that turn while something loads.</summary>
public sealed class LoadingSpinner : Element, IUpdated
{
    const float TurnTime = 2;

    public LoadingSpinner()
    {
        Size = new(80);
    }

    public void Update() { }
}
