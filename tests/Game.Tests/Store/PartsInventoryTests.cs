/*
 * Crafts a wheel from bolts and fits it into a hero, by way of the same popup opened for two
 * different actions. Open closes what was showing, shows the popup for a part and an action, and
 * lets it settle; Click then presses a button by name. Until waits for the service, since counts
 * and hero places change only with its answer.
 */
namespace Kelvarn.Tests;

using Kelvarn.Engine;
using Kelvarn.Store;
using Kelvarn.Systems;
using Kelvarn.UI;

/// <summary>What the player does with parts of heroes from his inventory, against a real service. Three bolts make a wheel.</summary>
public sealed class PartsInventoryTests : HomeGame
{
    public PartsInventoryTests() => Stage.Instantiate(() => new PopupSystem());

    [Fact]
    public void A_part_is_made_of_others_and_fitted_into_the_first_free_place_for_it()
    {
        Assert.Equal("ok", Ask((done, failed) => Requests.ExchangeRecipe("make_bolts", () => done("ok"), failed)));
        Open("wheel", InventoryHeroesPartPayload.ActionName.Fuse);
        Click("Craft");
        Until(() => Count("wheel") == 1);
        Assert.Equal(2, Count("bolt"));
        // What is left makes no other.
        Assert.False(Find("Craft").IsInteractable);

        Open("wheel", InventoryHeroesPartPayload.ActionName.Equip);
        // No hero is chosen yet, so there is nothing to fit the wheel into; the click on the hero
        // makes the button usable.
        Assert.False(Find("Equip").IsInteractable);
        Click("Hero-Anvil");
        Click("Equip");
        Until(() => Count("wheel") == 0);
        // The wheel goes into the third place, the first free one that takes this part, and not
        // simply into the first of the six.
        Assert.Equal([false, false, true, false, false, false], Player.PlayerHeroes.HeroesByDefinitionKey["Hero-Anvil"].Collection.Parts);
    }

    long Count(string part) => Player.PlayerHeroParts.GetAvailableHeroPartsCount(part);

    void Open(string part, InventoryHeroesPartPayload.ActionName action)
    {
        // Find expects a single button of a name on the whole stage, so a popup left from an
        // earlier step could make it throw.
        PopupSystem.Instance.CloseAll(PopupType.Generic);
        Wait();
        PopupSystem.Instance.ShowCustomPopup(
            new InventoryHeroesPartPopupController(),
            new InventoryHeroesPartPayload(DefinitionSystem.Instance.Tables.HeroParts.Find(part)!, action));
        Wait();
    }

    Button Find(string name) => Stage.Roots.SelectMany(root => root.FindAll<Button>()).Single(button => button.Name == name);

    void Click(string name)
    {
        Find(name).Click();
        Wait();
    }

    void Wait() => Frames(16, seconds: 0.05);
}
