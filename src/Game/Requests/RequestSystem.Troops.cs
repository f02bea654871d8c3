namespace Kelvarn.Systems;

using Kelvarn.Battle;
using Kelvarn.Player;

/// <summary>Troops that the player hires, and those who defend his base.</summary>
public sealed partial class RequestSystem
{
    public void StartTroopContractTraining(
        string buildingId,
        string troopName,
        int troopTier,
        Action<string>? success = null,
        Action<string>? error = null) =>
        SendRequest(new TrainTroop(troopName, troopTier, buildingId, IsInTutorial), success, error);

    /// <param name="initialTime">When the training of the troop is to begin.</param>
    public void CancelTroopContract(
        string buildingId, long initialTime, Action<string>? success = null, Action<string>? error = null) =>
        SendRequest(new CancelTroop(initialTime, buildingId), success, error);

    // Lessons know nothing of special operations: while one runs, nobody is asked.

    public void StartSpecialOpsTroopContractTraining(
        string troopId, Action<string>? callback = null, Action<string>? error = null)
    {
        if (!IsInTutorial)
            SendRequest(new HireSpecialOps(troopId), callback, error);
    }

    /// <summary>The player doesn't ask for this himself, so he hears nothing of a refusal.</summary>
    public void ReRollSpecialOpsSet(Action<string>? callback = null)
    {
        if (!IsInTutorial)
            SendRequest(new ReRollSpecialOps(), callback, onlyLog);
    }

    public void ReFreshSpecialOpsSet(Action<string>? callback = null, Action<string>? error = null)
    {
        if (!IsInTutorial)
            SendRequest(new RefreshSpecialOps(), callback, error);
    }

    /// <summary>Both by the places in the line-up. A hero is known by the id of his platoon.</summary>
    public void SelectDefense(
        IReadOnlyDictionary<string, PlatoonData> heroes,
        IReadOnlyDictionary<string, PlatoonData> platoons,
        Action? successCallback = null,
        Action<string>? errorCallback = null) =>
        SendRequest(
            new SelectDefence(
                heroes.ToDictionary(hero => hero.Key, hero => hero.Value.PlatoonId),
                platoons.ToDictionary(
                    platoon => platoon.Key,
                    IReadOnlyDictionary<string, int> (platoon) =>
                        new Dictionary<string, int> { [platoon.Value.Name] = platoon.Value.Count })),
            _ => successCallback?.Invoke(),
            errorCallback);
}
