namespace Kelvarn.Service.Sessions;

using Kelvarn.Wire;
using Quorvel;

/// <summary>What every reply begins with. It stands for the whole reply when there is nothing else to say.</summary>
readonly record struct Refusal(Error Results) : IRecord
{
    public void Write(ref MessageWriter writer)
    {
        writer.Field(1, 0, WireType.Int);
        writer.Int((int)Results);
        writer.End();
    }
}
