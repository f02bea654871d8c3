namespace Kelvarn.Content;

using Kelv.Systems;
using Kelvarn.Engine;

/// <summary>Gives a button the sound of what it does.</summary>
public sealed class ButtonSFXController : Component
{
    public enum SoundType
    {
        Default,
        MailboxOpen,
        MailboxClear,
        EquipPart,
        ResearchComplete,
    }

    public SoundType soundType { get; set; }

    public static void PlayButtonSFX(SoundType type = SoundType.Default) => PlaySFX(type);

    public static void PlaySFX(SoundType type)
    {
        var sound = type switch
        {
            SoundType.MailboxOpen => "UI_Mailbox_Open",
            SoundType.MailboxClear => "UI_Mailbox_Clear",
            SoundType.EquipPart => "UI_Hero_Part_Equipped",
            SoundType.ResearchComplete => "UI_Research_Complete",
            _ => null,
        };
        if (sound is null)
            AudioSystem.Existing?.PlaySFXButtonClick();
        else
            AudioSystem.Existing?.PlaySFX(sound);
    }

    public void OnButtonClicked() => PlayButtonSFX(soundType);

    // The click may close the button's screen, and is heard all the same.
    protected override void Started()
    {
        if (AudioSystem.Existing is { } listener)
            Object.Find<Button>()?.WasClicked.Subscribe(listener, _ => OnButtonClicked());
    }
}
