namespace Kelvarn.Service.Players;

using Kelvarn.Definitions;
using Kelvarn.Player;
using Kelvarn.Service.Scripts;
using Kelvarn.Service.Storage;

/// <summary>Makes research faster.</summary>
sealed class ResearchWork : IScripts
{
    public Answer<string> SpeedUp(Turn turn, SpeedUpResearch order)
    {
        var studies = turn.Player.Get<Studies>();
        if (studies.Queue.GetValueOrDefault(order.BuildingId) is not { State: { } state } study)
            return new Refused("not_researching");
        if (turn.SpeedUp(ref state, InventoryItemDefinition.Research, order.SpeedUps, order.Buy) is { } refused)
            return refused;
        turn.Player.Set(studies with { Queue = studies.Queue.With(order.BuildingId, study with { State = state }) });
        return "ok";
    }
}
