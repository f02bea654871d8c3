namespace Kelvarn.Analytics;

using Kelvarn.Tutorial;

/// <summary>What a button raises with each click. Made with an id, it tells lessons that the player has chosen that.</summary>
public sealed class KelvButtonEvent
{
    readonly Event<string> clicked = new();
    readonly string id;

    public KelvButtonEvent(string id = "")
    {
        this.id = id;
        if (id.Length > 0)
            Subscribe(this, OnAction);
    }

    public void Subscribe(object owner, Action<string> handler) => clicked.Subscribe(owner, handler);

    public void Invoke() => clicked.Raise(id);

    static void OnAction(string id) => GameContextSystem.Existing?.UISelect(id);
}
