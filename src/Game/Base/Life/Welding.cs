namespace Kelvarn.Base;

using Kelvarn.Engine;
using Kelvarn.Garage;

/// <summary>Somebody lies under the vehicle and welds, as long as the lift holds it up.</summary>
sealed class Welding : Component, IElevatorListener
{
    readonly Particles sparks = Sparks.Make();
    ComponentRoutine? work;

    public Welding()
    {
        sparks.Object.LocalPosition = new(0.5f, -0.2f, -1.3f);
        Children = [sparks];
    }

    public void ElevatorIsUp() => work = StartRoutine(Weld());

    public void ElevatorIsDown()
    {
        work?.Stop();
        sparks.IsEmitting = false;
    }

    IEnumerator<Wait> Weld()
    {
        while (true)
        {
            sparks.IsEmitting = !sparks.IsEmitting;
            yield return Wait.For(0.5f + 2 * Random.Shared.NextSingle());
        }
    }
}
