namespace Kelvarn.Service.Mail;

using Kelvarn.Service.Scripts;

/// <summary>The first letter in everybody's mailbox, with something in it.</summary>
sealed class WelcomeLetter(Post post) : IBeginning
{
    const string Written = "welcome_letter";

    public void Begin(Turn turn)
    {
        if (turn.Player.GetCount(Written) > 0)
            return;
        turn.Player.Count(Written);
        post.Give(turn.Player.Key, Written);
    }
}
