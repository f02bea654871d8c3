namespace Kelvarn.PlayerArmy;

using Kelvarn.Server;

public enum PlatoonState
{
    available = 0,
    training = 1,
}

public enum SpecialAttackState
{
    available = 0,
    training = 1,
}

/// <summary>Units of one kind that stand in a building.</summary>
public sealed record PlayerPlatoon
{
    public string Id { get; set; } = "";

    public string BuildingId { get; set; } = "";

    public int Count { get; set; }

    public int Level { get; set; }

    public string Type { get; set; } = "";

    public string NameInternal { get; set; } = "";

    /// <summary>They defend the base from a bunker.</summary>
    public bool IsBunkered { get; set; }

    /// <summary>They help an ally.</summary>
    public bool IsReinforcing { get; set; }

    public State<PlatoonState> State { get; set; } = new();
}

/// <summary>Units that an ally has sent.</summary>
public sealed record DonatedPlatoon
{
    public long OwnerId { get; set; }

    public string UnitName { get; set; } = "";

    public string NameInternal { get; set; } = "";

    public int UnitLevel { get; set; }

    public int Count { get; set; }
}

/// <summary>Air strikes that wait to be called.</summary>
public sealed record PlayerSpecialAttack
{
    public string Id { get; set; } = "";

    public string BuildingId { get; set; } = "";

    public int Count { get; set; }

    public int Level { get; set; }

    public string Type { get; set; } = "";

    public string NameInternal { get; set; } = "";

    public State<SpecialAttackState> State { get; set; } = new();

    public bool IsReinforcing { get; set; }
}
