/*
 * Turns each commander action into one request document and hands it to SendRequest with the
 * caller's callbacks, so nothing here changes the player's equipment itself.
 */
namespace Kelvarn.Systems;

using Kelvarn.Player;

/// <summary>The player's commander and his equipment.</summary>
public sealed partial class RequestSystem
{
    public void SwitchCommander(
        string commanderId, Action<string>? successCallback = null, Action<string>? errorCallback = null) =>
        SendRequest(new SwitchCommander(commanderId), successCallback, errorCallback);

    public void EquipCommanderItem(
        string itemKey, string setId, Action<string>? successCallback = null, Action<string>? errorCallback = null) =>
        SendRequest(new EquipCommander(itemKey, setId), successCallback, errorCallback);

    /// <summary>
    /// Wants the id of an instance, where EquipCommanderItem wants an item key. Both are strings,
    /// so a mix-up still compiles.
    /// </summary>
    public void UnequipCommanderItem(
        string instanceId, string setId, Action<string>? successCallback = null, Action<string>? errorCallback = null) =>
        SendRequest(new UnequipCommander(instanceId, setId), successCallback, errorCallback);

    /// <summary>
    /// Takes no callbacks, so a caller doesn't learn here how the request ended.
    /// </summary>
    public void UpdateActiveEquipmentSet(string setId) => SendRequest(new ChangeCommanderSet(setId));
}
