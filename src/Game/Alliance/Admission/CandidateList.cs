namespace Kelvarn.Alliance;

using Kelvarn.Engine;
using Kelvarn.Profile;
using Kelvarn.UI;

/// <summary>Players who may come into the alliance. Who they are is found out when their rows come into sight.</summary>
sealed class CandidateList<TItem> : Holder
{
    readonly ScrollList<TItem> list;
    readonly LookUps<long, PlayerProfileData> profiles;

    public CandidateList(Func<TItem, long> playerOf, Func<CandidateRow<TItem>> make, EmptyNote empty)
    {
        Place = Place.Fill;
        profiles = new(this, PlayerProfileData.GetPlayerProfile, () => list!.Refresh());
        AddChildren(list = new(new InfinityVerticalScrollRect(new VerticalLayout { Spacing = 8, Padding = 14 })
        {
            Scrollbar = new ListBar(),
        })
        {
            KeyOf = item => playerOf(item),
            Rows = { { make, (row, item) => row.Load(item, profiles.Find(playerOf(item))) } },
            Empty = empty,
        });
    }

    public IReadOnlyList<TItem> Items
    {
        get => list.Items;
        set => list.Items = value;
    }
}

/// <summary>Such a player, how long he or the alliance has waited, and when he was last there.</summary>
public abstract class CandidateRow<TItem> : PersonRow
{
    readonly Label onlineText = new("", TextKind.Caption) { IsQuiet = true, Height = 22 };
    readonly string seenKey;

    /// <param name="seenKey">The words for when he was last there.</param>
    protected CandidateRow(string seenKey)
    {
        this.seenKey = seenKey;
        Notes.AddChildren(WaitText, onlineText);
        Action.Clicked = () =>
        {
            if (Profile is not null)
                OnManageClicked(Profile);
        };
    }

    protected Label WaitText { get; } = new("", TextKind.Value) { Height = 24 };

    /// <summary>None until it is known who he is.</summary>
    protected PlayerProfileData? Profile { get; private set; }

    public virtual void Load(TItem item, PlayerProfileData? profile)
    {
        Profile = profile;
        ShowProfile(profile, onlineText, seenKey);
        Action.IsInteractable = profile is not null;
    }

    protected abstract void OnManageClicked(PlayerProfileData profile);
}
