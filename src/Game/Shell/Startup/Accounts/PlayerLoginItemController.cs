namespace Kelvarn.Shell;

using Kelvarn.Backend;
using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;

/// <summary>One of the accounts that the player chooses from.</summary>
public sealed class PlayerLoginItemController : Button
{
    readonly Action<PlayerLoginItemController> selectCallback;
    readonly Image selectedImage;

    public PlayerLoginItemController(AccountInfo info, Action<PlayerLoginItemController> selectCallback)
    {
        (Info, this.selectCallback) = (info, selectCallback);
        Name = info.AccountName;
        Clicked = Select;
        Object.Add(new VerticalLayout());
        AddChildren(
            new NumberRow(Phrase.Key("ACCOUNT_PLAYER_NAME"), Markup.Plain(info.PlayerName)),
            new NumberRow(Phrase.Key("ACCOUNT_KIND"), info.TypeString),
            selectedImage = new Image(Plates.Chosen) { Place = Place.Fill, IsFree = true, TakesPointer = false, Active = false });
    }

    public AccountInfo Info { get; }

    public void Select()
    {
        selectedImage.Active = true;
        selectCallback(this);
    }

    public void UnSelect() => selectedImage.Active = false;
}
