namespace Kelvarn.Definitions;

using Miravoll.Utility;

/// <summary>A class of units, and how hard it hits others. The key is the class.</summary>
public sealed class RPSTypeDefinition
{
    public const string ModifierTypeFormat = "Attack_Type_{0}";
    public const string ModifierValueFormat = "Attack_Value_{0}";

    readonly OrderedDictionary<string, float> modifiers = [];

    public RPSTypeDefinition(Row row)
    {
        RPSType = row.Key;
        LocalizationKey = row.Text("Localization_Key");
        ImageAsset = row.Art("Image", AssetKinds.Strengths);
        for (var number = 1; ; number++)
        {
            var target = row.Link(string.Format(null, ModifierTypeFormat, number), "rps_types");
            if (target.Length == 0)
                break;
            modifiers.Add(target, row.Float(string.Format(null, ModifierValueFormat, number)));
        }
    }

    public string RPSType { get; }
    public string LocalizationKey { get; }
    public string ImageAsset { get; }

    /// <summary>The factor on its damage to each class it is strong or weak against.</summary>
    public IReadOnlyDictionary<string, float> Modifiers => modifiers;

    /// <summary>Who hits whom how hard, as a battle needs it: by the attacker's class and then by the target's.</summary>
    public static IReadOnlyDictionary<string, IReadOnlyDictionary<string, float>> GetRPSModifiers(
        IReadOnlyDictionary<string, RPSTypeDefinition> rpsDefinition) =>
        rpsDefinition.Values.ToDictionary(type => type.RPSType, type => type.Modifiers);
}

public enum RPSType
{
    Damage,
    Armor,
}

/// <summary>Another table of factors between classes. No battle reads it.</summary>
public sealed class RPSMatrixDefinition(Row row)
{
    public string Key { get; } = row.Key;
    public RPSType Type { get; } = StringUtility.ParseEnum<RPSType>(row.Text("type"));
    public IReadOnlyDictionary<string, float> Modifiers { get; } = row.Find("modifiers").EntriesOrNone.ToDictionary(
        entry => entry.Key, entry => entry.Value.TryAsFloat(out var factor) ? factor : 0);
}
